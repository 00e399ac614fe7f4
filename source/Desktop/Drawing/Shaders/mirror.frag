// A driver's mirror: the road behind, in the direction in which each point of it throws the look.
#include view.glsl
uniform sampler2D picture;
uniform vec4 reach;         // tangents of half the angles at which the picture ends
in vec3 normalThere;
in vec3 place;
out vec4 light;

const float SILVER = 0.82;

void main() {
    vec3 way = reflect(normalize(place - eye.xyz), normalize(normalThere));
    vec2 at = vec2(dot(way, right.xyz), dot(way, up.xyz)) / max(-dot(way, forward.xyz), 0.1);
    light = vec4(texture(picture, 0.5 + 0.5 * at / reach.xy).rgb * SILVER, 1.0);
}
