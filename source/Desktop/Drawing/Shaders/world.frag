#include view.glsl
#include shadow.glsl
uniform sampler2DArray worldTextures;
in vec3 textureAt;
in vec3 paint;
in vec4 ambient;
in vec4 mist;
in vec3 inShadowMap;
in float glowing;
out vec4 light;

void main() {
    vec3 color = texture(worldTextures, textureAt).rgb * paint;
    color *= color;
    float sun = max(ambient.w, 0.0);
    if (sun > 0.0) sun *= sunShare(inShadowMap);
    vec3 lit = color * (ambient.rgb + sunLight.rgb * sun + glowing * 4.0 * sunLight.w * max(color.r, max(color.g, color.b)));
    light = vec4(mix(lit, mist.rgb, mist.a), 1.0);
}
