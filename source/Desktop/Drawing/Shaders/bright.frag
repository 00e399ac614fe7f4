// Quarter size; keeps what is brighter than paper.
uniform sampler2D picture;
uniform vec4 texel;     // x, y; z: threshold
in vec2 uv;
out vec4 light;

vec3 over(vec2 at) {
    vec3 c = texture(picture, at).rgb;
    // One pixel that is no number would spread over a quarter of the picture.
    if (!(c.r + c.g + c.b < 60000.0)) return vec3(0.0);
    float bright = max(c.r, max(c.g, c.b));
    return c * (max(bright - texel.z, 0.0) / (bright + 1.0) / max(bright, 0.001));
}

void main() {
    vec2 t = texel.xy;
    light = vec4((over(uv - t) + over(uv + t) + over(uv + vec2(t.x, -t.y)) + over(uv + vec2(-t.x, t.y))) * 0.5, 1.0);
}
