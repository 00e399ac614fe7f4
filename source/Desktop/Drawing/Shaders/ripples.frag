// Rings that bend the picture as a blast bends the air.
uniform sampler2D picture;
uniform vec4 ring0, ring1, ring2, ring3;    // xy: middle, z: radius, w: width
uniform vec4 strength;
uniform vec4 ratio;                         // x: width by height
in vec2 uv;
out vec4 color;

vec2 push(vec4 ring, float strength) {
    vec2 way = (uv - ring.xy) * vec2(ratio.x, 1.0);
    float far = max(length(way), 0.0001), off = (far - ring.z) / ring.w;
    return way / far / vec2(ratio.x, 1.0) * exp(-off * off) * strength;
}

void main() {
    vec2 bent = push(ring0, strength.x) + push(ring1, strength.y) + push(ring2, strength.z) + push(ring3, strength.w);
    vec4 c = texture(picture, uv - bent);
    color = vec4(c.rgb * (1.0 + 3.0 * length(bent)), c.a);
}
