// Smooths stairs along edges; brightness lies in alpha.
uniform sampler2D picture;
uniform vec4 texel;     // x, y; w: 2 rounds
in vec2 uv;
out vec4 color;
void main() {
    vec2 t = texel.xy;
    vec4 middle = texelFetch(picture, ivec2(gl_FragCoord.xy), 0);
    color = vec4(middle.rgb, 1.0);
    float least = 0.0, most = 0.0;
    vec2 p = t * vec2(-0.5, -0.5), q = t * vec2(0.5, -0.5), r = t * vec2(-0.5, 0.5), s = t * vec2(0.5, 0.5);
    // First look for an edge, then smooth it. Without a graphics card only a loop skips what nobody needs;
    // the number of rounds comes from outside, or the compiler would write them out.
    for (int round = 0; round < int(texel.w); round++) {
        vec4 a = texture(picture, uv + p), b = texture(picture, uv + q), c = texture(picture, uv + r), d = texture(picture, uv + s);
        if (round > 0) {
            vec3 near = 0.5 * (a.rgb + b.rgb), wide = near * 0.5 + 0.25 * (c.rgb + d.rgb);
            float bright = dot(wide, vec3(0.3, 0.59, 0.11));
            color.rgb = bright < least || bright > most ? near : wide;
            break;
        }
        least = min(middle.a, min(min(a.a, b.a), min(c.a, d.a)));
        most = max(middle.a, max(max(a.a, b.a), max(c.a, d.a)));
        if (most - least < max(0.03, most * 0.10)) break;
        vec2 along = vec2((c.a + d.a) - (a.a + b.a), (a.a + c.a) - (b.a + d.a));
        float reduce = max((a.a + b.a + c.a + d.a) * 0.03, 0.0078);
        along = clamp(along / (min(abs(along.x), abs(along.y)) + reduce), -8.0, 8.0) * t;
        p = along * (1.0 / 3.0 - 0.5);
        q = along * (2.0 / 3.0 - 0.5);
        r = along * -0.5;
        s = along * 0.5;
    }
}
