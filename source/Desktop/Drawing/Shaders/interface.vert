// Widgets: pixels from the top left, colours already multiplied by their cover.
layout(location = 0) in vec2 position;
layout(location = 1) in vec2 uvIn;
layout(location = 2) in vec4 colorIn;
layout(location = 3) in vec4 lookIn;
uniform vec4 window;
out vec2 pixel;
out vec2 uv;
out vec4 color;
flat out vec2 look;
void main() {
    pixel = position;
    uv = uvIn;
    color = colorIn;
    look = vec2(lookIn.x * 255.0, lookIn.y);
    gl_Position = vec4(position * window.xy + vec2(-1.0, 1.0), 0.0, 1.0);
}
