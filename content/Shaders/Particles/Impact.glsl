// A star with an edge of ink, as comics draw a blow. The ball and the hand on it show through its middle.
#queue 3000

#pass blend=alpha cull=none
#fragment
void main()
{
    vec2 place = uv * 2.0 - 1.0;
    float around = atan(place.y, place.x) * 11.0 / 6.2831853;
    float spike = abs(fract(around) * 2.0 - 1.0);
    float uneven = 0.78 + 0.22 * sin(floor(around + 0.5) * 2.4);
    // Spikes with straight sides, from an inner ring to their points.
    float edge = length(place) * mix(1.0 / 0.46, 1.0 / uneven, spike);
    float soft = fwidth(length(place)) * 3.0;
    float ink = 1.0 - smoothstep(1.0 - soft, 1.0, edge);
    float colour = 1.0 - smoothstep(0.84 - soft, 0.84, edge);
    float white = 1.0 - smoothstep(0.63 - soft, 0.63, edge);
    float hole = 1.0 - smoothstep(0.5 - soft, 0.5, edge);
    vec3 shown = mix(mix(vec3(0.07, 0.04, 0.16), tint.rgb, colour), vec3(1.0), white);
    result = vec4(shown, (ink - hole) * tint.a);
}
