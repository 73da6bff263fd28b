// A picture that stands on the ground, its shadow, or a line.
attribute vec3 place;
attribute vec2 offset;
attribute vec2 spot;
attribute vec4 colour;

uniform mat4 matrix;
uniform vec3 right, up;
uniform vec4 tint;

varying vec2 onSheet;
varying vec4 light;

void main()
{
    onSheet = spot;
    light = colour * tint;
    gl_Position = matrix * vec4(place + right * offset.x + up * offset.y, 1.0);
}
