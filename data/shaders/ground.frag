// This runs for every pixel of every frame, also without a graphics card: keep it short.
uniform sampler2D painting, cover, clouds, clouds_high;

varying vec2 onPainting, onCover, onClouds, onHighClouds;
varying float distant;

void main()
{
    vec3 ground = texture2D(painting, onPainting, -0.6).rgb;
    vec2 lifted = texture2D(cover, onCover).rg;
    float thick = texture2D(clouds_high, onHighClouds).r;
    vec3 cloud = texture2D(clouds, onClouds).rgb;

    float fog = (1.0 - lifted.r) * (0.8 + 0.6 * thick);
    ground *= 1.0 - vec3(0.24, 0.22, 0.12) * min(fog * 2.2, 1.0);
    cloud *= mix(vec3(0.92, 0.88, 0.81), vec3(1.01, 0.99, 0.95), thick) - lifted.g * vec3(0.1, 0.02, -0.05);
    float opacity = min(0.76 + 0.2 * thick + 0.1 * lifted.g + 0.23 * distant, 1.0);
    gl_FragColor = vec4(mix(ground, cloud, opacity * smoothstep(0.25, 0.75, fog)), 1.0);
}
