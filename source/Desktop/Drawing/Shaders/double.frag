uniform sampler2D picture;
uniform vec4 texel;     // z: strength
in vec2 uv;
out vec4 light;
void main() {
    // Four reads between pixels spread as softly as eight on them.
    vec2 t = texel.xy * 1.155;
    light = (texture(picture, uv - t) + texture(picture, uv + t) + texture(picture, uv + vec2(t.x, -t.y)) + texture(picture, uv + vec2(-t.x, t.y))) * 0.25 * texel.z;
}
