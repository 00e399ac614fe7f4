uniform sampler2DShadow shadowMap;

// Nothing is skipped for a pixel that needs none of this, so it is short.
float sunShare(vec3 place) {
#ifdef NO_SHADOWS
    return 1.0;
#else
#ifdef SOFT_SHADOWS
    float o = shadowStep.x * 0.75;
    float lit = 0.25 * (texture(shadowMap, place + vec3(-o, -o * 0.4, 0)) + texture(shadowMap, place + vec3(o * 0.4, -o, 0))
        + texture(shadowMap, place + vec3(o, o * 0.4, 0)) + texture(shadowMap, place + vec3(-o * 0.4, o, 0)));
#else
    float lit = texture(shadowMap, place);
#endif
    // Shadows fade towards the map's border.
    vec2 off = abs(place.xy - 0.5);
    return min(lit + clamp(max(off.x, off.y) * 10.0 - 4.0, 0.0, 1.0), 1.0);
#endif
}
