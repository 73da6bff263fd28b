// The painted ground on its hills, and the sheet of clouds over it. The clouds are soft, so how much is seen of either
// is worked out here, for far fewer points than there are pixels.
attribute vec3 place;

uniform sampler2D cover, clouds_high;
uniform mat4 matrix;
uniform vec4 painted, covered; // corner, and one over the size
uniform vec2 right;
uniform float drift;           // from 0 to 1, where all is as it was

varying vec2 onPainting, onClouds;
varying vec3 groundLight, cloudLight;

void main()
{
    // Upright on screen, and lifted back off the hills, which would bend the clouds.
    vec2 upright = vec2(dot(place.xz, right), -0.707 * (dot(place.xz, vec2(-right.y, right.x)) + place.y));
    onClouds = upright / 300.0 + drift * vec2(-3.0, 0.0);
    onPainting = (place.xz - painted.xy) * painted.zw;

    vec2 onCover = (place.xz - covered.xy) * covered.zw;
    vec2 lifted = texture2DLod(cover, onCover, 0.0).rg;
    float thick = texture2DLod(clouds_high, upright / 420.0 + drift * vec2(-6.0, 1.0), 2.0).r;
    vec2 outside = max(abs(onCover - 0.5) - 0.5, 0.0) / covered.zw;
    float distant = max(outside.x, outside.y) / 256.0;

    float fog = (1.0 - lifted.r) * (0.8 + 0.6 * thick);
    float opacity = min(0.76 + 0.2 * thick + 0.1 * lifted.g + 0.24 * distant, 1.0) * smoothstep(0.2, 0.8, fog);
    groundLight = (1.0 - opacity) * (1.0 - vec3(0.24, 0.22, 0.12) * min(fog * 2.2, 1.0));
    cloudLight = opacity * (mix(vec3(0.92, 0.88, 0.81), vec3(1.01, 0.99, 0.95), thick) - lifted.g * vec3(0.1, 0.02, -0.05));
    gl_Position = matrix * vec4(place, 1.0);
}
