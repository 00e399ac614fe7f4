#include mesh.glsl
void main() {
    vec3 there = (toShadow * vec4(placeInWorld(), 1.0)).xyz;
    gl_Position = vec4(there * 2.0 - 1.0, 1.0);
}
