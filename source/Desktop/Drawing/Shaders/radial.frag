uniform sampler2D picture;
uniform vec4 streak;    // xy: middle, z: length
in vec2 uv;
out vec4 light;
void main() {
    vec2 way = (streak.xy - uv) * streak.z;
    vec3 sum = vec3(0);
    // The sun would draw a comet.
    for (int i = 0; i < 6; i++) sum += min(texture(picture, uv + way * (float(i) * 0.2)).rgb, vec3(1.5));
    light = vec4(sum / 6.0, 1.0);
}
