#include view.glsl
layout(location = 0) in vec3 position;
layout(location = 1) in vec4 normal;
layout(location = 2) in vec2 texturePlace;
layout(location = 3) in vec4 color;         // a: how open to the sky
layout(location = 4) in vec4 look;          // texture layer, takes tint (1) or accent (0.5) or is metal (0.15), gloss, glow
layout(location = 5) in vec4 poseX;
layout(location = 6) in vec4 poseY;
layout(location = 7) in vec4 poseZ;
layout(location = 8) in vec4 tint;          // a: opacity
layout(location = 9) in vec4 accent;        // a: 0 = under a roof

vec3 placeInWorld() {
    vec4 p = vec4(position, 1.0);
    return vec3(dot(poseX, p), dot(poseY, p), dot(poseZ, p));
}

vec3 normalInWorld() {
    return normalize(vec3(dot(poseX.xyz, normal.xyz), dot(poseY.xyz, normal.xyz), dot(poseZ.xyz, normal.xyz)));
}

vec3 paintedColor() {
    return look.y > 0.75 ? color.rgb * tint.rgb : look.y > 0.25 ? color.rgb * accent.rgb : color.rgb;
}
