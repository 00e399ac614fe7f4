in vec4 paint;
in vec2 textureAt;
uniform sampler2D picture;
out vec4 light;

void main() {
    vec4 color = texture(picture, textureAt);
    light = paint * vec4(color.rgb * color.rgb * color.a, color.a);
}
