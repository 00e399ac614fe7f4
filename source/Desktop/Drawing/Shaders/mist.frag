// The further away, the less is left of it; the sky itself shows a little.
#include view.glsl
uniform sampler2D picture;  // depth
uniform vec4 lens;          // near, far, share that a metre hides
in vec2 uv;
out vec4 light;
void main() {
    float depth = texture(picture, uv).r * 2.0 - 1.0;
    float metres = 2.0 * lens.x * lens.y / (lens.x + lens.y - depth * (lens.y - lens.x));
    float share = 0.94 * (1.0 - exp(-metres * lens.z));
    light = vec4(haze.rgb * share, share);
}
