// From light to what a screen shows, with all that only looks at one pixel.
uniform sampler2D picture;      // the scene
uniform sampler2D picture2;     // bloom
uniform sampler2D picture3;     // streaks
in vec2 uv;
out vec4 color;
uniform vec4 strength;          // bloom, streaks, vignette, exposure
uniform vec4 tone;              // saturation, contrast, colour split, vintage

#ifdef SPLIT
uniform vec4 turn;              // cosine and sine of the split's angle
#endif

#ifdef STREAKS
#include aside.glsl
uniform vec4 car, car2;         // ovals: middle, 1 / half their size; 0: none

float beside(vec4 oval) {
    vec2 off = (uv - oval.xy) * oval.zw;
    return oval.z > 0.0 ? clamp(dot(off, off) * 1.8 - 1.1, 0.0, 1.0) : 1.0;
}
#endif

vec3 film(vec3 x) { return clamp((x * (2.51 * x + 0.03)) / (x * (2.43 * x + 0.59) + 0.14), 0.0, 1.0); }

void main() {
#ifdef PHOTO
    vec4 whole = texture(picture, vec2(uv.x, 1.0 - uv.y));
    vec3 c = whole.rgb / max(whole.a, 0.004);
#else
    vec3 c = texelFetch(picture, ivec2(gl_FragCoord.xy), 0).rgb;
#endif
#ifdef SPLIT
    // Nothing in the middle, where the player looks.
    vec2 apart = mat2(turn.x, turn.y, -turn.y, turn.x) * (uv - 0.5) * tone.z;
    c.r = texture(picture, uv + apart).r;
    c.b = texture(picture, uv - apart).b;
#endif
#ifdef STREAKS
    // Streaks grow longer towards the sides; they never lie over a sharp picture, or all would be seen twice. Cars stay sharp.
    c = mix(c, texture(picture3, uv).rgb, min(aside(uv) * 6.0, 1.0) * beside(car) * beside(car2) * strength.y);
#endif
#ifdef BLOOM
    c += texture(picture2, uv).rgb * strength.x;
#endif
    vec2 off = uv - 0.5;
    c = film(c * strength.w * (1.0 - dot(off, off) * strength.z));
    c = sqrt(c);
    float bright = dot(c, vec3(0.3, 0.59, 0.11));
    c = mix(vec3(bright), c, tone.x);
    c = mix(c, c * c * (3.0 - 2.0 * c), tone.y);
    c = mix(c, mix(vec3(bright), c, 0.62) * vec3(1.02, 0.95, 0.80) + vec3(0.07, 0.045, 0.06), tone.w);
#ifdef PHOTO
    color = vec4(c, clamp(whole.a, 0.0, 1.0));
#else
    color = vec4(c, bright);    // the edge filter looks at brightness
#endif
}
