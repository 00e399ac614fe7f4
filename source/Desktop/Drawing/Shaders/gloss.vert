// Paint, glass, metal, water, polished floors: light per pixel.
#include mesh.glsl
out vec3 normalThere;
out vec3 place;
out vec4 paint;         // a: how open to the sky
out vec4 mist;
out vec3 inShadowMap;
out vec4 shine;         // mirrors like paint (1) or bare metal (1.5), gloss, glow, out in the sun
out float opacity;

void main() {
    place = placeInWorld();
    normalThere = normalInWorld();
    vec3 base = paintedColor();
    shine = vec4(look.y > 0.25 ? 1.0 : look.y * 10.0, look.zw, accent.a);
    // Paint stays clean where plates and lamps stand close: what is worked out for few corners would be blotches.
    paint = vec4(base * base, look.y > 0.25 ? 0.4 + 0.6 * color.a : color.a);
    opacity = tint.a;
    mist = hazeAt(place);
    // A little nearer the sun: what casts a car's shadow is simpler than the car.
    inShadowMap = (toShadow * vec4(place + normalThere * (0.03 + shadowStep.y * 0.6) + toSun.xyz * 0.09, 1.0)).xyz;
    gl_Position = toScreen * vec4(place, 1.0);
}
