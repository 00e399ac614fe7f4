// How far from the player's car, low in the middle: 0 there, 1 at the picture's sides.
float aside(vec2 uv) { return smoothstep(0.26, 0.62, length((uv - vec2(0.5, 0.40)) * vec2(1.55, 1.0))); }
