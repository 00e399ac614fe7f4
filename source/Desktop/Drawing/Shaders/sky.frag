#include view.glsl
uniform samplerCube reflections;
in vec3 direction;
out vec4 light;
void main() {
    light = vec4(textureLod(reflections, direction, 0.0).rgb, 1.0);
#ifdef SUN
    float near = dot(normalize(direction), toSun.xyz);
    light.rgb += sunLight.rgb * (smoothstep(0.99945, 0.99975, near) * 12.0);
#endif
}
