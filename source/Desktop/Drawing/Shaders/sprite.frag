uniform sampler2D picture;
in vec2 textureAt;
in vec4 paint;
out vec4 light;
void main() { light = paint * texture(picture, textureAt).r; }
