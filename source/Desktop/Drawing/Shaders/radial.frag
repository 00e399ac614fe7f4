uniform sampler2D picture;
uniform vec4 streak;    // xy: middle, z: length
in vec2 uv;
out vec4 light;
void main() {
    // Longer towards the sides: a long streak over a sharp thing would look like a second one.
    float far = smoothstep(0.18, 0.75, length((uv - vec2(0.5, 0.40)) * vec2(1.55, 1.0)));
    vec2 way = (streak.xy - uv) * (streak.z * far);
    vec3 sum = vec3(0);
    // The sun would draw a comet.
    for (int i = 0; i < 6; i++) sum += min(texture(picture, uv + way * (float(i) * 0.2)).rgb, vec3(1.5));
    light = vec4(sum / 6.0, 1.0);
}
