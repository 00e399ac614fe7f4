// Where a pixel of one side of a cube map looks; c goes from -1 to 1.
uniform int side;
vec3 directionOf(vec2 c) {
    if (side == 0) return vec3(1, -c.y, -c.x);
    if (side == 1) return vec3(-1, -c.y, c.x);
    if (side == 2) return vec3(c.x, 1, c.y);
    if (side == 3) return vec3(c.x, -1, -c.y);
    if (side == 4) return vec3(c.x, -c.y, 1);
    return vec3(-c.x, -c.y, -1);
}
