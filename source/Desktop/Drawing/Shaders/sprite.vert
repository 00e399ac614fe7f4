#include view.glsl
layout(location = 0) in vec3 position;
layout(location = 1) in vec2 texturePlace;
layout(location = 2) in vec4 color;         // light, premultiplied
out vec2 textureAt;
out vec4 paint;

void main() {
    textureAt = texturePlace;
    vec4 mist = hazeAt(position);
    paint = vec4(mix(color.rgb, mist.rgb * color.a, mist.a), color.a);
    gl_Position = toScreen * vec4(position, 1.0);
}
