uniform sampler2D picture;
uniform vec4 texel;
in vec2 uv;
out vec4 light;
void main() {
    vec2 t = texel.xy;
    light = texture(picture, uv) * 0.5 + 0.125 * (texture(picture, uv - t) + texture(picture, uv + t) + texture(picture, uv + vec2(t.x, -t.y)) + texture(picture, uv + vec2(-t.x, t.y)));
}
