// Paints one side of the sky's cube.
#include view.glsl
#include cube.glsl
in vec2 uv;
out vec4 light;
uniform vec4 skyTop;
uniform vec4 skyMiddle;
uniform vec4 skyHorizon;
uniform vec4 clouds;        // w: seed
uniform vec4 cloudShade;    // w: cover
uniform vec4 mountains;     // w: height
uniform vec4 extra;         // x: stars

float chance(vec2 p) {
    p = fract(p * vec2(123.34, 456.21));
    p += dot(p, p + 45.32);
    return fract(p.x * p.y);
}

float noise(vec2 p) {
    vec2 i = floor(p), f = fract(p);
    f = f * f * (3.0 - 2.0 * f);
    return mix(mix(chance(i), chance(i + vec2(1, 0)), f.x), mix(chance(i + vec2(0, 1)), chance(i + vec2(1, 1)), f.x), f.y);
}

float billows(vec2 p, int octaves) {
    float strength = 0.5, sum = 0.0;
    for (int i = 0; i < octaves; i++) {
        sum += strength * noise(p);
        p = mat2(1.6, 1.2, -1.2, 1.6) * p + 7.3;
        strength *= 0.5;
    }
    return sum;
}

float ridge(float turn, float detail, float seed) {
    vec2 p = vec2(cos(turn), sin(turn)) * detail + seed;
    float strength = 0.5, sum = 0.0;
    for (int i = 0; i < 6; i++) {
        sum += strength * (1.0 - abs(2.0 * noise(p) - 1.0));
        p = p * 2.03 + 3.1;
        strength *= 0.5;
    }
    return sum;
}

// A soft-edged rectangle of light.
float lamp(vec2 at, vec2 middle, vec2 half_, float soft) {
    vec2 d = half_ - abs(at - middle);
    return smoothstep(0.0, soft, d.x) * smoothstep(0.0, soft, d.y);
}

vec3 studio(vec3 d) {
    vec3 color = d.y > 0.0 ? mix(skyHorizon.rgb, skyTop.rgb, smoothstep(0.0, 0.8, d.y)) : mix(skyHorizon.rgb, skyMiddle.rgb, smoothstep(0.0, -0.3, d.y));
    if (d.y > 0.02) {
        vec2 ceiling = d.xz / d.y;
        color += clouds.rgb * lamp(ceiling, vec2(-0.25, 0.1), vec2(0.16, 1.5), 0.05);
        color += clouds.rgb * 0.7 * lamp(ceiling, vec2(0.75, 0.1), vec2(0.10, 1.3), 0.05);
    }
    vec2 wall = vec2(d.z, d.y) / max(abs(d.x), 0.001);
    if (abs(d.x) > 0.2) color += clouds.rgb * 0.35 * lamp(wall, vec2(0.55 * sign(d.x), 0.42), vec2(0.09, 0.30), 0.04);
    return color;
}

void main() {
    vec3 d = normalize(directionOf(uv * 2.0 - 1.0));
#ifdef STUDIO
    light = vec4(studio(d), 1.0);
#else
    float high = max(d.y, 0.0);
    vec3 color = mix(skyHorizon.rgb, skyMiddle.rgb, smoothstep(0.0, 0.22, high));
    color = mix(color, skyTop.rgb, smoothstep(0.12, 0.85, high));
    float nearSun = max(dot(d, toSun.xyz), 0.0);
    color += sunLight.rgb * (pow(nearSun, 6.0) * 0.05 + pow(nearSun, 60.0) * 0.10 + pow(nearSun, 700.0) * 0.5);

    if (extra.x > 0.0) {
        vec2 cell = vec2(atan(d.x, d.z) * 90.0, d.y * 160.0);
        vec2 inside = fract(cell) - 0.5;
        float bright = chance(floor(cell));
        // Many faint ones, few bright ones.
        float size = clamp((bright - 0.955) / 0.045, 0.0, 1.0), shines = size * size;
        color += extra.x * step(0.955, bright) * smoothstep(0.13 + 0.13 * shines, 0.0, length(inside)) * (0.25 + 5.0 * shines * shines) * smoothstep(0.02, 0.25, d.y);
    }

    // Heaped clouds in two layers, lit from the sun's side. Without a graphics card only a loop skips what nobody needs.
    for (int once = d.y > 0.015 && cloudShade.w > 0.0 ? 0 : 1; once < 1; once++) {
        vec2 q = d.xz / (d.y + 0.16) * 1.15 + clouds.w;
        float thick = billows(q, 7) * 0.72 + noise(q * 0.55 + 3.0) * 0.36;
        float least = 0.745 - cloudShade.w * 0.35;
        float cover = smoothstep(least, least + 0.075, thick);
        vec2 toLight = normalize(toSun.xz + vec2(1e-4)) * 0.085;
        float behind = billows(q + toLight, 6) * 0.72 + noise((q + toLight) * 0.55 + 3.0) * 0.36;
        float lit = clamp(0.70 + (thick - behind) * 4.5 - smoothstep(0.62, 0.9, thick) * 0.45, 0.0, 1.0);
        vec3 cloud = mix(cloudShade.rgb, clouds.rgb, lit) + sunLight.rgb * pow(nearSun, 12.0) * 0.14;
        color = mix(color, cloud, cover * smoothstep(0.015, 0.13, d.y) * 0.94);
    }

    // Far mountains in three hazy rows, with snow on the last; no peak rises above 0.24.
    float turn = atan(d.x, d.z) + clouds.w, rise = d.y / max(length(d.xz), 0.001);
    for (int row = d.y > 0.0 && rise < 0.24 * mountains.w ? 0 : 3; row < 3; row++) {
        float r = float(row), peak = ridge(turn, 2.2 + r * 1.3, 11.0 + r * 5.7);
        float top = ((0.20 - r * 0.058) * (peak * peak * 1.15) + 0.004) * mountains.w;
        float inside = smoothstep(top + 0.0012, top - 0.0012, rise);
        vec3 rock = mix(mountains.rgb, skyHorizon.rgb, 0.56 - r * 0.20);
        vec2 q = vec2(turn * 16.0 + rise * 2.4 * sin(turn * 23.0 + r), rise * 30.0);
        float here = billows(q, 5), beside = billows(q + vec2(0.16, 0.10), 5), facet = clamp((here - beside) * 4.5, -0.5, 0.5);
        rock *= 1.0 + facet * 0.55;
        if (row == 0) {
            float snow = smoothstep(0.075, 0.115, rise + (here - 0.5) * 0.06);
            rock = mix(rock, mix(cloudShade.rgb, clouds.rgb, 0.55 + facet) * 0.95, snow * 0.85);
        }
        rock = mix(rock, skyHorizon.rgb, smoothstep(top * 0.9, 0.0, rise) * 0.55);
        color = mix(color, rock, inside);
    }
    if (d.y < 0.0) color = mix(skyHorizon.rgb, lightBelow.rgb * 1.2, smoothstep(0.0, -0.25, d.y));
    light = vec4(color, 1.0);
#endif
}
