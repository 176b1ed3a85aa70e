// A third of the city around Kite Roof, from above. Radians: x to the right, y from the horizon.
float random(float x)
{
    return fract(sin(x * 127.1) * 43758.5453);
}

#pass fill=yes
#fragment
void main()
{
    const float all = 2.0944;
    vec2 p = vec2(uv.x * all, uv.y * 0.2 - 0.12);
    const float pixel = 0.0006;
    const vec3 air = vec3(0.74, 0.89, 0.96);
    vec4 color = vec4(air, 0.0);
    // The sea up to the horizon.
    color = mix(color, vec4(0.45, 0.76, 0.86, 1.0), 1.0 - smoothstep(-pixel, pixel, p.y));

    // Rows of houses come nearer: larger, stronger, lower.
    for (int i = 0; i < 7; i++)
    {
        float k = float(i) / 6.0, count = floor(mix(130.0, 34.0, k)), width = all / count;
        float cell = floor(p.x / width), t = fract(p.x / width), kind = random(cell + 57.0 * float(i));
        float foot = -0.002 - 0.095 * k * k, height = width * mix(0.35, 1.3, random(cell * 1.7 + float(i)));
        height += kind > 0.86 ? width * 1.3 * (1.0 - k) : 0.0;
        float top = foot + height, deep = width * 0.28;
        vec3 wall = kind < 0.3 ? vec3(0.93, 0.80, 0.76) : kind < 0.55 ? vec3(0.78, 0.80, 0.90) : kind < 0.8 ? vec3(0.95, 0.90, 0.82) : vec3(0.82, 0.70, 0.78);
        vec2 window = vec2(t * 6.0, (top - deep - p.y) / width * 6.0);
        wall = mix(wall, vec3(0.46, 0.56, 0.74), 0.6 * step(0.35, fract(window.x)) * step(0.4, fract(window.y)) * step(abs(t - 0.5), 0.42));
        vec3 house = p.y > top - deep ? mix(wall, vec3(1.0, 0.97, 0.93), 0.5) : wall * (t > 0.7 ? 0.82 : 1.0);
        house = mix(house, air, mix(0.72, 0.25, k));
        color = mix(color, vec4(house, 1.0), 1.0 - smoothstep(-pixel, pixel, p.y - top));
    }
    result = color;
}
