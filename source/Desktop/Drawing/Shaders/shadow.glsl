uniform sampler2DShadow shadowMap;

float sunShare(vec3 place) {
#ifdef NO_SHADOWS
    return 1.0;
#else
    vec2 off = abs(place.xy - 0.5) * 2.0;
    float edge = max(off.x, off.y);
    if (edge >= 1.0) return 1.0;
#ifdef SOFT_SHADOWS
    float o = shadowStep.x * 0.75;
    float lit = 0.25 * (texture(shadowMap, place + vec3(-o, -o * 0.4, 0)) + texture(shadowMap, place + vec3(o * 0.4, -o, 0))
        + texture(shadowMap, place + vec3(o, o * 0.4, 0)) + texture(shadowMap, place + vec3(-o * 0.4, o, 0)));
#else
    float lit = texture(shadowMap, place);
#endif
    return mix(lit, 1.0, smoothstep(0.8, 1.0, edge));
#endif
}
