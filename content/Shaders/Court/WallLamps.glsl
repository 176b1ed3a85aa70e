// Lamps over a wall, by night.
uniform vec4 _Lamps = 0, 0, 0, 0;   // their light; a: how much of it there is

// Lights the wall up to 4 m below a lamp, in two bands. Metres from the lamp, to the side and down.
vec3 lampLight(vec3 shown, vec3 color, vec2 from)
{
    float across = abs(from.x) / (0.38 + 0.52 * sqrt(max(from.y, 0.0)));
    float light = 0.55 * (1.0 - smoothstep(0.93, 1.0, across)) + 0.45 * (1.0 - smoothstep(0.58, 0.64, across));
    return mix(shown, color * _Lamps.rgb, _Lamps.a * light * (1.0 - smoothstep(1.2, 4.2, from.y)));
}
