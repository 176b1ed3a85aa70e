// A ring that runs out over the floor, and rays behind it.
#queue 2003
uniform vec4 _Color = #FF7A2E;
uniform float _Age = 0;          // seconds
uniform float _Seconds = 0.55;

#pass blend=alpha cull=none
#fragment
void main()
{
    vec2 place = uv * 2.0 - 1.0;
    float r = length(place), part = clamp(_Age / _Seconds, 0.0, 1.0);
    float edge = 0.2 + 0.75 * (1.0 - (1.0 - part) * (1.0 - part));
    float width = mix(0.075, 0.012, part), pixel = fwidth(r);
    float line = 1.0 - smoothstep(width - pixel, width + pixel, abs(r - edge));
    float glow = exp(-abs(r - edge) * 14.0) * 0.5;
    float around = atan(place.y, place.x) * 26.0 / 6.2831853, spike = abs(fract(around) * 2.0 - 1.0);
    float uneven = 0.5 + 0.5 * sin(floor(around) * 2.4);
    // Each ray is a wedge with its point inside.
    float from = edge * mix(0.35 + 0.3 * uneven, 0.9, part);
    float ray = smoothstep(0.02, -0.02, spike - 0.75 * (r - from) / (edge - from + 0.01)) * step(from, r) * step(r, edge);
    result = vec4(mix(_Color.rgb, vec3(1.0), line * 0.5), max(max(line, glow), ray * 0.8) * (1.0 - smoothstep(0.55, 1.0, part)));
}
