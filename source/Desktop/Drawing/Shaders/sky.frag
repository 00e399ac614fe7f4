#include view.glsl
uniform samplerCube reflections;
in vec3 direction;
out vec4 light;
void main() {
    light = vec4(textureLod(reflections, direction, 0.0).rgb, 1.0);
#ifdef SUN
    float near = dot(normalize(direction), toSun.xyz);
    float corona = clamp(near * 125.0 - 124.0, 0.0, 1.0);
    corona *= corona;
    light.rgb += sunLight.rgb * (smoothstep(0.9996, 0.9999, near) * 12.0 + corona * corona * 0.16);
#endif
}
