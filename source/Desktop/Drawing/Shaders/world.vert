// Scenery: all light but the shadow's edge is worked out per vertex.
#include mesh.glsl
out vec3 textureAt;
out vec3 paint;
out vec4 ambient;       // w: sun on this side
out vec4 mist;
out vec3 inShadowMap;
out float glowing;
#ifdef FADES
out float opacity;
#endif
#ifdef NIGHT
out vec3 placeThere;
out float openness;
#endif

void main() {
    vec3 place = placeInWorld(), n = normalInWorld();
#ifdef SWAYS
    float bend = position.y * position.y * 0.0012;
    place.xz += bend * vec2(sin(eye.w * 1.7 + place.x * 0.3), cos(eye.w * 1.3 + place.z * 0.3));
#endif
    textureAt = vec3(texturePlace, floor(look.x * 255.0 + 0.5));
    paint = paintedColor();
    // Drifting clouds shade the land, but never the road ahead.
    float clouds = sin(place.x * 0.017 + eye.w * 0.05 + 1.9 * sin(place.z * 0.011)) + sin(place.z * 0.023 - place.x * 0.007 + 2.1 * sin(place.x * 0.009 + 1.0));
    float land = smoothstep(35.0, 90.0, length(place.xz - eye.xz)) * toSun.w;
    // Where as little of the sky is seen as in a tunnel, no sun comes in: hills cast no shadow that would keep it out.
    ambient = vec4(lightFromAround(n) * color.a, dot(n, toSun.xyz) * min(1.0, color.a * 2.2) * smoothstep(0.3, 0.36, color.a) * mix(1.0, 0.42 + 0.58 * smoothstep(-1.1, 0.1, clouds), land));
    glowing = look.w;
#ifdef FADES
    opacity = tint.a;
#endif
#ifdef NIGHT
    placeThere = place;
    openness = color.a;
#endif
    mist = hazeAt(place);
#ifdef SWAYS
    // Leaves look up the shadow nearer the sun: what casts it is simpler than what is drawn.
    inShadowMap = (toShadow * vec4(place + n * 0.5 + toSun.xyz * 0.9, 1.0)).xyz;
#else
    inShadowMap = (toShadow * vec4(place + n * (0.02 + shadowStep.y), 1.0)).xyz;
#endif
    gl_Position = toScreen * vec4(place, 1.0);
}
