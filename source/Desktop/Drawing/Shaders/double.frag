uniform sampler2D picture;
uniform vec4 texel;     // z: strength
in vec2 uv;
out vec4 light;
void main() {
    vec2 t = texel.xy;
    vec4 sum = texture(picture, uv + vec2(-t.x * 2.0, 0)) + texture(picture, uv + vec2(t.x * 2.0, 0)) + texture(picture, uv + vec2(0, t.y * 2.0)) + texture(picture, uv + vec2(0, -t.y * 2.0));
    sum += 2.0 * (texture(picture, uv - t) + texture(picture, uv + t) + texture(picture, uv + vec2(t.x, -t.y)) + texture(picture, uv + vec2(-t.x, t.y)));
    light = sum / 12.0 * texel.z;
}
