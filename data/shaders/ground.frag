// This runs for every pixel of every frame, also without a graphics card: keep it short.
uniform sampler2D painting, clouds;

varying vec2 onPainting, onClouds;
varying vec3 groundLight, cloudLight;

void main()
{
    gl_FragColor = vec4(texture2D(painting, onPainting, -0.6).rgb * groundLight + texture2D(clouds, onClouds).rgb * cloudLight, 1.0);
}
