uniform sampler2D picture;
in vec2 uv;
out vec4 color;
void main() {
#ifdef UPSIDE_DOWN
    color = vec4(texture(picture, vec2(uv.x, 1.0 - uv.y)).rgb, 1.0);
#else
    color = vec4(texture(picture, uv).rgb, 1.0);
#endif
}
