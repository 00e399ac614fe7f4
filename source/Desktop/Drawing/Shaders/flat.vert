// Own colour, no light.
#include mesh.glsl
out vec4 paint;

void main() {
    vec3 place = placeInWorld(), base = paintedColor();
    vec4 mist = hazeAt(place);
    float cover = color.a * tint.a;
    vec3 shown = base * base * (1.0 + look.w * 6.0);
#ifdef ADDS
    paint = vec4(shown * (1.0 - mist.a) * cover, 0.0);
#else
    paint = vec4(mix(shown, mist.rgb, mist.a) * cover, cover);
#endif
    gl_Position = toScreen * vec4(place, 1.0);
}
