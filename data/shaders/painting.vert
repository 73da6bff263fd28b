// The ground from above; it is painted only when it changes.
attribute vec2 corner;

uniform vec4 area; // corner, and one over the size

varying vec2 place;

void main()
{
    place = area.xy + corner / area.zw;
    gl_Position = vec4(corner * 2.0 - 1.0, 0.0, 1.0);
}
