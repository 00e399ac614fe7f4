in vec2 pixel;
in vec2 uv;
in vec4 color;
flat in vec2 look;      // ink (see UiInk), greyness
uniform sampler2D picture;      // the page of glyphs where only those are drawn
uniform sampler2D picture3;     // the mask's page
uniform vec4 box;
uniform vec4 maskU;
uniform vec4 maskV;
uniform vec4 maskPlace;
out vec4 seen;
void main() {
    // A single read: without a graphics card every pixel pays for all that stands here, asked for or not.
    vec4 t = texture(picture, uv);
#ifdef GLYPHS
    vec4 c = color * t.r;
#else
    if (look.x > 2.5) t = look.x > 3.5 ? vec4(t.rgb, 1.0) : vec4(t.rgb * t.a, t.a);
    vec4 c = look.x > 0.5 ? color * t : color;
#endif
    // Slate, neither bright nor dark, as disabled buttons are: plain grey looks brown beside night blue.
    if (look.y > 0.5) c.rgb = (dot(c.rgb, vec3(0.30, 0.59, 0.11)) * 0.62 + 0.12 * c.a) * vec3(0.89, 1.0, 1.28);
    vec2 inside = clamp(min(pixel - box.xy, box.zw - pixel) + 0.5, 0.0, 1.0);
    c *= inside.x * inside.y;
#ifdef MASKED
    vec2 m = vec2(dot(maskU.xyz, vec3(pixel, 1.0)), dot(maskV.xyz, vec3(pixel, 1.0)));
    vec2 on = step(vec2(0.0), m) * step(m, vec2(1.0));
    c *= texture(picture3, mix(maskPlace.xy, maskPlace.zw, m)).a * on.x * on.y;
#endif
    seen = c;
}
