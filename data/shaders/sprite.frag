uniform sampler2D sheet;

varying vec2 onSheet;
varying vec4 light;

void main()
{
    gl_FragColor = texture2D(sheet, onSheet, -0.4) * light;
}
