uniform sampler2D sand, dry_grass, green_grass, tilled_soil, mud, rock, undergrowth, grain_field, flax_field, water;
uniform sampler2D clouds_high; // serves as noise
// The shares of the nine layers; then the light, the way to the shore and the height.
uniform sampler2D survey0, survey1, survey2;
uniform vec4 surveyed;
uniform vec2 right;
uniform float river; // 0 leaves its bed dry

varying vec2 place;

const vec3 Ink = vec3(0.23, 0.145, 0.086);

// From -0.5 to 0.5; it repeats after so many units.
float Noise(vec2 at, float size)
{
    return texture2D(clouds_high, at / size).r - 0.5;
}

float Line(float at, float middle, float width)
{
    return 1.0 - smoothstep(0.4 * width, width, abs(at - middle));
}

vec3 Land(vec4 a, vec4 b, float flax, vec2 upright, float dabs)
{
    // The strongest layer wins, with the ragged edge of a brush.
    a *= 1.0 + dabs * vec4(0.9, -0.9, 0.9, 0.0);
    b *= 1.0 + dabs * vec4(-0.9, -0.9, -0.9, 0.0);
    a *= a * a;
    b *= b * b;
    flax *= flax * flax;
    vec2 rows = place / 110.0;
    vec3 colour = a.r * texture2D(sand, upright).rgb + a.g * texture2D(dry_grass, upright).rgb * vec3(0.93, 0.99, 0.95)
        + a.b * texture2D(green_grass, upright).rgb * vec3(1.04, 1.02, 0.98) + a.a * texture2D(tilled_soil, rows).rgb
        + b.r * mix(texture2D(mud, upright).rgb, vec3(0.5, 0.56, 0.3), 0.55)
        + b.g * texture2D(rock, upright).rgb * vec3(1.27, 1.17, 1.04)
        + b.b * texture2D(undergrowth, upright).rgb * 1.15
        + b.a * texture2D(grain_field, rows).rgb + flax * texture2D(flax_field, rows).rgb;
    return colour / (dot(a + b, vec4(1.0)) + flax);
}

vec3 Water(float shore, float depth, vec2 upright, float dabs)
{
    vec3 colour = mix(vec3(0.53, 0.76, 0.72), vec3(0.27, 0.55, 0.66), min(smoothstep(0.0, 5.0, depth), smoothstep(0.0, 16.0, 3.0 * dabs - shore)));
    colour *= mix(vec3(1.0), texture2D(water, upright * 0.7).rgb / vec3(0.47, 0.66, 0.72), smoothstep(0.5, 4.0, depth));
    float foam = 0.6 * Line(shore, -1.1, 0.9) + 0.3 * Line(shore + 2.0 * dabs, -4.2, 0.8);
    return mix(colour, vec3(0.95, 0.96, 0.87), foam * smoothstep(0.0, 0.5, depth + 0.25));
}

void main()
{
    vec2 upright = vec2(dot(place, right), -0.75 * dot(place, vec2(-right.y, right.x))) / 150.0;
    float dabs = Noise(upright * vec2(1.0, 2.2), 0.33);
    float wash = Noise(place, 520.0);
    vec2 spot = (place - surveyed.xy) * surveyed.zw;
    vec4 lie = texture2D(survey2, spot);
    float shore = (lie.b - 0.5) * 32.0, height = lie.a * 32.0 - 8.0;

    vec3 colour = Land(texture2D(survey0, spot), texture2D(survey1, spot), lie.r, upright, dabs);
    colour *= 1.0 + wash * vec3(0.16, 0.07, -0.03) + dabs * 0.06;
    colour = mix(colour, vec3(0.86, 0.75, 0.5), 0.75 * (1.0 - smoothstep(1.2, 2.6, shore + 2.0 * dabs)));

    // Warm in the sun and cool in the shade, laid on in a few coats.
    float light = lie.g + 0.05 * dabs;
    float coats = light * 7.0;
    light = mix(light, (floor(coats) + smoothstep(0.38, 0.62, fract(coats))) / 7.0, 0.65);
    colour *= light < 0.5 ? mix(vec3(0.62, 0.6, 0.66), vec3(1.03, 1.02, 0.97), light * 2.0)
                          : mix(vec3(1.03, 1.02, 0.97), vec3(1.27, 1.2, 1.04), light * 2.0 - 1.0);

    colour = mix(colour, Water(shore, -height, upright, dabs) * (1.0 + 0.1 * wash), river * (1.0 - smoothstep(-0.3, 0.3, shore)));
    gl_FragColor = vec4(mix(colour, Ink, 0.4 * Line(shore, 0.1, 0.6)), 1.0);
}
