// One side of what a damp road mirrors: signs and windows stand in it as long soft streaks, and change softly as the car moves on.
#include cube.glsl
uniform samplerCube reflections;
uniform vec4 share;         // x: of the new light; the rest stays as it was
in vec2 uv;
out vec4 light;

void main() {
    vec3 way = normalize(directionOf(uv * 2.0 - 1.0)), aside = vec3(way.z, 0.0, -way.x), seen = vec3(0.0);
    float all = 0.0;
    for (float x = -3.0; x <= 3.0; x++)
        for (float y = 0.0; y <= 3.0; y++) {
            float counts = exp(-x * x * 0.2 - y * 0.35);
            seen += counts * textureLod(reflections, way + aside * x * 0.13 + vec3(0.0, y * 0.13, 0.0), 2.5).rgb;
            all += counts;
        }
    light = vec4(seen / all, share.x);
}
