// Smooths stairs along edges; brightness lies in alpha.
uniform sampler2D picture;
uniform vec4 texel;
in vec2 uv;
out vec4 color;
void main() {
    vec2 t = texel.xy;
    vec4 middle = texture(picture, uv);
    float a = texture(picture, uv - t * 0.5).a, b = texture(picture, uv + vec2(t.x, -t.y) * 0.5).a;
    float c = texture(picture, uv + vec2(-t.x, t.y) * 0.5).a, d = texture(picture, uv + t * 0.5).a;
    float least = min(middle.a, min(min(a, b), min(c, d))), most = max(middle.a, max(max(a, b), max(c, d)));
    if (most - least < max(0.03, most * 0.10)) { color = vec4(middle.rgb, 1.0); return; }
    vec2 along = vec2((c + d) - (a + b), (a + c) - (b + d));
    float reduce = max((a + b + c + d) * 0.03, 0.0078);
    along = clamp(along / (min(abs(along.x), abs(along.y)) + reduce), -8.0, 8.0) * t;
    vec3 near = 0.5 * (texture(picture, uv + along * (1.0 / 3.0 - 0.5)).rgb + texture(picture, uv + along * (2.0 / 3.0 - 0.5)).rgb);
    vec3 wide = near * 0.5 + 0.25 * (texture(picture, uv - along * 0.5).rgb + texture(picture, uv + along * 0.5).rgb);
    float bright = dot(wide, vec3(0.3, 0.59, 0.11));
    color = vec4(bright < least || bright > most ? near : wide, 1.0);
}
