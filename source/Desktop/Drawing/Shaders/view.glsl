// What a whole view has in common. All light is linear; vertex colours and tints are as a screen shows them.
layout(std140) uniform View {
    mat4 toScreen;
    mat4 toShadow;
    vec4 eye;           // w: seconds
    vec4 toSun;         // w: 1 = clouds shade the land
    vec4 sunLight;      // w: how much lamps shine
    vec4 lightAbove;
    vec4 lightAround;
    vec4 lightBelow;
    vec4 haze;          // w: density
    vec4 hazeAtSun;     // w: how fast it thins with height
    vec4 right;         // w: tangent of half the angle of view, sideways
    vec4 up;            // w: the same upwards
    vec4 forward;
    vec4 shadowStep;    // x: one texel, y: metres of a texel
    vec4 screen;        // 1 / width, 1 / height, how dark glass is, how polished cars are
};

// Haze at a place: colour and share.
vec4 hazeAt(vec3 place) {
    vec3 way = place - eye.xyz;
    float far = length(way);
    float thin = exp(-max(place.y - 2.0, 0.0) * hazeAtSun.w);
    float share = 1.0 - exp(-far * haze.w * thin);
    share *= share * 0.35 + 0.65;
    float glare = max(dot(way, toSun.xyz) / max(far, 0.01), 0.0);
    glare *= glare;
    glare *= glare;
    return vec4(mix(haze.rgb, hazeAtSun.rgb, glare), share);
}

vec3 lightFromAround(vec3 normal) {
    return normal.y > 0.0 ? mix(lightAround.rgb, lightAbove.rgb, normal.y) : mix(lightAround.rgb, lightBelow.rgb, -normal.y);
}
