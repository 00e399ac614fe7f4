#include view.glsl
#include shadow.glsl
uniform sampler2DArray worldTextures;
in vec3 textureAt;
in vec3 paint;
in vec4 ambient;
in vec4 mist;
in vec3 inShadowMap;
in float glowing;
#ifdef FADES
in float opacity;
#endif
out vec4 light;

#ifdef NIGHT
in vec3 placeThere;
in float openness;
const float ASPHALT = 1.0, ROAD_NAMES = 31.0;

// The player's own headlights: the camera follows 6 m behind the car.
vec3 headlights(vec3 way) {
    vec3 ahead = normalize(vec3(forward.x, 0.0, forward.z));
    float far = dot(way, ahead) - 11.0, side = abs(dot(way, vec3(ahead.z, 0.0, -ahead.x)));
    if (far < 0.0 || far > 46.0) return vec3(0);
    float cone = 1.0 - smoothstep(0.25, 1.0, side / (1.9 + far * 0.24)), left = 1.0 - far / 46.0;
    // They shine low: bridges and vaults over the road stay dark.
    float low = clamp(0.4 - 0.6 * way.y, 0.0, 1.0);
    return vec3(1.0, 0.93, 0.78) * cone * low * min(far * 0.20, 1.0) * left * left * 3.6;
}

#ifdef DAMP
uniform samplerCube roadShine;
// Smooth with use, dark and a little damp.
vec3 mirrored(vec3 way, float grain) {
    vec3 down = normalize(way);
    float rim = 1.0 - clamp(-down.y, 0.0, 1.0);
    vec3 seen = 2.2 * texture(roadShine, vec3(down.x, abs(down.y) * 0.8 + 0.06, down.z)).rgb;
    rim *= rim;
    // Beside a neon wheel the road is bright, not white.
    seen /= 1.0 + 0.4 * max(seen.r, max(seen.g, seen.b));
    return seen * (0.005 + 0.72 * rim * rim * rim) * (0.45 + 1.1 * grain);
}
#endif
#endif

void main() {
    vec3 color = texture(worldTextures, textureAt).rgb * paint;
    color *= color;
    float sun = max(ambient.w, 0.0) * sunShare(inShadowMap);
    vec3 lit = color * (ambient.rgb + sunLight.rgb * sun + glowing * 4.0 * sunLight.w * max(color.r, max(color.g, color.b)));
#ifdef NIGHT
    vec3 way = placeThere - eye.xyz;
    lit += color * headlights(way);
#ifdef DAMP
    if (min(abs(textureAt.z - ASPHALT), abs(textureAt.z - ROAD_NAMES)) < 0.5) lit += mirrored(way, color.g) * clamp(openness * 2.4 - 1.4, 0.12, 1.0);   // a tunnel's lamps would draw dotted lines
#endif
#endif
    light = vec4(mix(lit, mist.rgb, mist.a), 1.0);
#ifdef FADES
    light *= opacity;
#endif
}
