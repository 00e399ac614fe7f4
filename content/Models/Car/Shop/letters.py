"""Letters and digits of few triangles, for number plates and names on tails."""
from mathutils import Vector

# Strokes between the keys of a number pad: 7 8 9 above, 1 2 3 below.
GLYPHS = {
    'A': '14863 46', 'B': '17931 46', 'D': '178621', 'E': '9713 46', 'G': '971365', 'I': '82', 'K': '17 94 43', 'L': '713', 'M': '17 75 59 93', 'N': '17 73 39',
    'O': '17931', 'R': '17964 53', 'S': '974631', 'T': '79 82', 'U': '7139', 'V': '72 29', 'X': '73 91', 'Y': '75 95 52',
    '0': '17931', '1': '82', '2': '796413', '3': '7931 46', '4': '746 93', '5': '974631', '6': '971364', '7': '792', '8': '17931 46', '9': '647931', ' ': '',
}
SLIM, GAP = 'I1 ', .42    # of a letter's width


def strokes(glyph):
    """Lines of a glyph in a square from -1 to 1, straight ones joined."""
    for line in GLYPHS[glyph].split():
        points = [((int(k) - 1) % 3 - 1, (int(k) - 1) // 3 - 1) for k in line]
        start = 0
        for i in range(1, len(points)):
            turns = i == len(points) - 1 or (points[i + 1][0] - points[i][0], points[i + 1][1] - points[i][1]) != (points[i][0] - points[i - 1][0], points[i][1] - points[i - 1][1])
            if not turns: continue
            yield points[start], points[i]
            start = i


def write(bm, text, size, thick, place, material):
    """Writes a line about the middle of `place`(right, up) -> point. Size is half a letter's width and height."""
    wide, high = size
    steps = [wide * (GAP if g in SLIM else 1) * 2 + wide * GAP * 2 for g in text]
    right = -(sum(steps) - wide * GAP * 2) / 2
    half = thick / 2
    for glyph, step in zip(text, steps):
        middle = right + step / 2 - wide * GAP
        right += step
        for (ax, ay), (bx, by) in strokes(glyph):
            a, b = (Vector((middle + x * (wide - half), y * (high - half))) for x, y in ((ax, ay), (bx, by)))
            along = (b - a).normalized() * half
            if ay == by: corners = a - along, b + along, Vector((0, half))
            elif ax == bx: corners = a - along, b + along, Vector((half, 0))
            else: corners = a - Vector((0, half if by > ay else -half)), b + Vector((0, half if by > ay else -half)), Vector((half * 1.25, 0))
            a, b, side = corners
            face = bm.faces.new([bm.verts.new(place(*q)) for q in (a - side, b - side, b + side, a + side)])
            face.material_index = material
            face.normal_update()
            if face.normal.y < 0: face.normal_flip()
