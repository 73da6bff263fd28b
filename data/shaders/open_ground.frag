uniform sampler2D painting;

varying vec2 onPainting;

void main()
{
    gl_FragColor = vec4(texture2D(painting, onPainting, -0.6).rgb, 1.0);
}
