uniform sampler2D picture;
uniform vec4 streak;    // xy: middle, z: length
#include aside.glsl
in vec2 uv;
out vec4 light;
void main() {
    vec2 way = (streak.xy - uv) * (streak.z * aside(uv));
    vec3 sum = vec3(0);
    // Each copy is fainter than the last: a streak thins out, and has no end that one could see. The sun would draw a comet.
    for (int i = 0; i < 6; i++) sum += min(texture(picture, uv + way * (float(i) * 0.2)).rgb, vec3(1.5)) * float(6 - i);
    light = vec4(sum / 21.0, 1.0);
}
