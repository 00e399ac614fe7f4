#include view.glsl
out vec3 direction;
void main() {
    vec2 corner = vec2((gl_VertexID << 1) & 2, gl_VertexID & 2) * 2.0 - 1.0;
    direction = forward.xyz + right.xyz * (corner.x * right.w) + up.xyz * (corner.y * up.w);
    gl_Position = vec4(corner, 1.0, 1.0);
}
