#include view.glsl
#include shadow.glsl
uniform samplerCube reflections;
in vec3 normalThere;
in vec3 place;
in vec4 paint;
in vec4 mist;
in vec3 inShadowMap;
in vec4 shine;
in float opacity;
out vec4 light;

const vec3 BRIGHTNESS = vec3(0.3, 0.59, 0.11);

#ifdef FLOOR
uniform sampler2D picture;      // what stands here, upside down
vec4 mirrored(vec2 at) {
    vec2 o = vec2(0.0035, 0.006);
    return 0.25 * (textureLod(picture, at + o, 1.6) + textureLod(picture, at - o, 1.6)
        + textureLod(picture, at + vec2(o.x, -o.y), 1.6) + textureLod(picture, at + vec2(-o.x, o.y), 1.6));
}
#endif
#ifdef UPSIDE_DOWN
uniform vec4 ground;    // x: its height, y: metres above it at which its mirror has lost a thing
#endif

void main() {
    vec3 n = normalize(normalThere), view = normalize(eye.xyz - place);
#ifdef WATER
    float t = eye.w;
    vec2 q = place.xz * 0.35;
    float calm = 0.045 / (1.0 + length(eye.xyz - place) * 0.006);
    n = normalize(vec3(
        calm * (sin(q.x * 1.3 + t) + sin(q.y * 2.1 + q.x + t * 1.3) + 0.6 * sin(q.x * 4.1 - q.y * 3.0 + t * 2.0)), 1.0,
        calm * (cos(q.y * 1.1 + t * 0.9) + sin(q.x * 1.9 - q.y + t) + 0.6 * sin(q.y * 4.7 + q.x * 2.2 + t * 1.7))));
#endif
    float facing = max(dot(n, view), 0.0), rim = 1.0 - facing;
    float rim5 = rim * rim;
    rim5 *= rim5 * rim;
    vec3 mirror = reflect(-view, n);
#ifdef FLOOR
    float sun = max(dot(n, toSun.xyz), 0.0) * paint.a;
#else
    float sun = max(dot(n, toSun.xyz), 0.0) * min(1.0, paint.a * 2.2);
#endif
#ifdef NO_SHADOWS
    sun *= shine.w;
#else
    if (sun > 0.0) sun *= sunShare(inShadowMap);
#endif
    float gloss = shine.y, open = min(1.0, paint.a * 1.3);
#ifdef GLASS
    // Clear things scatter no sunlight.
    vec3 lit = paint.rgb * lightFromAround(n) * paint.a;
#else
    // Paint keeps its colour whatever the hour: coloured light falls on it mostly as white light of the same strength.
    vec3 falling = (lightFromAround(n) + lightAround.rgb * (0.65 * min(shine.x, 1.0))) * paint.a + sunLight.rgb * sun;
    vec3 lit = paint.rgb * mix(falling, vec3(dot(falling, BRIGHTNESS)), 0.8 * min(shine.x, 1.0)) * (1.0 + 0.35 * n.y * min(shine.x, 1.0));
#endif
    // In full sun too: part of the light goes into what it mirrors.
    lit *= 1.0 - 0.38 * shine.x;

#if defined(WATER)
    float reflected = 0.06 + 0.50 * rim5;
#elif defined(FLOOR)
    float reflected = (0.09 + 0.60 * rim5) * gloss;
#else
    // Paint mirrors its surroundings in full only at its very edge: wherever one looks along a car, it keeps its colour.
    float edge = mix(rim5, rim5 * rim5 * rim5, min(shine.x, 1.0));
    float reflected = (0.075 + 0.06 * screen.w + 0.85 * edge) * gloss;
#endif
#ifdef NO_REFLECTIONS
    vec3 around = lightFromAround(mirror);
#else
    // Upright paint mirrors what stands behind it softly, and out on the road without its colours.
    float upright = clamp(shine.x, 0.0, 1.0) * (1.0 - abs(n.y));
    // Lime grass and striped floors would only stain it: what lies below the horizon is a soft light without colour.
    float low = smoothstep(0.12, -0.10, mirror.y);
    // Narrow dark trims on show would tear lamps into white rags.
    float trim = 2.6 * screen.w * max(1.0 - shine.x, 0.0);
    vec3 around = textureLod(reflections, mirror, max(5.2 - 3.2 * gloss + (1.4 + 0.8 * screen.w) * upright + 3.0 * screen.w * low + trim, 0.0)).rgb;
    around = mix(around, vec3(dot(around, BRIGHTNESS)), max(0.65 * upright * (1.0 - 0.5 * screen.w), 0.85 * low));
#endif
#ifdef GLASS
    // On show a pane carries one soft band, as of a long lamp above the car.
    float across = place.x + mirror.x / max(mirror.y, 0.25) * 4.2;
    float band = smoothstep(0.18, 0.46, abs(fract(across * 0.14) - 0.5));
    around = mix(around, lightAbove.rgb * (0.06 + 1.1 * band), screen.w);
#endif
    // What paint mirrors is half its own colour: blue stays blue between orange rocks.
    around = mix(around, dot(around, BRIGHTNESS) * (0.35 + 1.3 * paint.rgb), 0.6 * min(shine.x, 1.0));
#ifdef FLOOR
    vec4 here = mirrored(gl_FragCoord.xy * screen.xy);
    around = textureLod(reflections, mirror, 2.6).rgb * (0.5 - 0.5 * here.a) + 2.2 * here.rgb;
#endif
    // The sun's own picture: a sharp one and a broad one.
    float s = max(dot(mirror, toSun.xyz), 0.0);
    float s2 = s * s, s4 = s2 * s2, s8 = s4 * s4, s16 = s8 * s8, s64 = s16 * s16 * s16 * s16;
    vec3 spark = sunLight.rgb * min(sun * 4.0, 1.0) * gloss * (s64 * s64 * 2.6 + s16 * 0.48 * paint.rgb);
#if defined(FLOOR)
    spark *= 0.1;
#elif defined(GLASS)
    spark *= 0.04;  // or a bent pane hides who drives behind a white spot
#elif !defined(WATER)
    spark *= mix(0.1, 1.0, min(shine.x, 1.0));      // dark pillars are as dull as the panes between them
    float far = min(1.0, 0.07 * dot(eye.xyz - place, eye.xyz - place));
    spark *= max(far * far, screen.w);   // or half the bonnet is white before its driver's eyes
#endif

#ifdef GLASS
    // Panes seen from within only tint: in one mesh the far ones may be drawn over the near ones.
    bool outside = gl_FrontFacing;
    float cover = outside ? screen.z : 0.3, share = outside ? min(1.0, reflected * (0.6 + screen.z)) * open : 0.0;
    if (!outside) spark = vec3(0.0);
    vec4 result = vec4(lit * cover * (1.0 - share) + around * share + spark, 1.0 - (1.0 - cover) * (1.0 - share));
#else
    // Metal paint colours what it mirrors.
    vec4 result = vec4(mix(lit, around, reflected * open) + around * paint.rgb * (0.35 * gloss * open * shine.x)
        + spark + paint.rgb * paint.rgb * (shine.z * 4.5 * sunLight.w), 1.0);
#endif
    result.rgb = mix(result.rgb, mist.rgb * result.a, mist.a);
#ifdef UPSIDE_DOWN
    float left = clamp(1.0 - (place.y - ground.x) / ground.y, 0.0, 1.0);
    result.rgb *= clamp(1.0 + 2.0 * n.y, 0.0, 1.0);     // below it is dark
    result *= left * left;
#endif
    light = result * opacity;
}
