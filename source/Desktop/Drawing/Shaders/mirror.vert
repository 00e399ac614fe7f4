#include mesh.glsl
out vec3 normalThere;
out vec3 place;

void main() {
    place = placeInWorld();
    normalThere = normalInWorld();
    gl_Position = toScreen * vec4(place, 1.0);
}
