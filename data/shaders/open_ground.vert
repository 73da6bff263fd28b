// The painted ground where no cloud lies on it.
attribute vec3 place;

uniform mat4 matrix;
uniform vec4 painted; // corner, and one over the size

varying vec2 onPainting;

void main()
{
    onPainting = (place.xz - painted.xy) * painted.zw;
    gl_Position = matrix * vec4(place, 1.0);
}
