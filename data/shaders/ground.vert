// The painted ground on its hills, and the sheet of clouds over it.
attribute vec3 place;

uniform mat4 matrix;
uniform vec4 painted, covered; // corner, and one over the size
uniform vec2 right;
uniform float drift;           // from 0 to 1, where all is as it was

varying vec2 onPainting, onCover, onClouds, onHighClouds;
varying float distant;

void main()
{
    onPainting = (place.xz - painted.xy) * painted.zw;
    onCover = (place.xz - covered.xy) * covered.zw;

    // Upright on screen, and lifted back off the hills, which would bend them.
    vec2 upright = vec2(dot(place.xz, right), -0.707 * (dot(place.xz, vec2(-right.y, right.x)) + place.y));
    onClouds = upright / 300.0 + drift * vec2(-3.0, 0.0);
    onHighClouds = upright / 330.0 + drift * vec2(-7.0, 1.0);

    vec2 outside = max(abs(onCover - 0.5) - 0.5, 0.0) / covered.zw;
    distant = min(max(outside.x, outside.y) / 256.0, 1.0);
    gl_Position = matrix * vec4(place, 1.0);
}
