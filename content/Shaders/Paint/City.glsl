// A third of the view around Kite Roof: the sea, Lantern Hill, and the roofs of the city. Radians: x to the right, y from the horizon.
const float all = 2.0944;
const float pixel = 0.0006;
const vec3 air = vec3(0.66, 0.85, 0.95);

#include "Random"

// 1 below a height.
float below(float y, float height)
{
    return 1.0 - smoothstep(-pixel, pixel, y - height);
}

// A row of houses, each with a pale roof and its right side in the shade. Near: from 0 to 1, larger and stronger.
vec4 houses(vec2 p, float foot, float width, float near, float seed)
{
    float cell = floor(p.x / width), t = fract(p.x / width), kind = random(cell + seed);
    float height = width * mix(0.45, 1.15, random(cell * 1.7 + seed)), deep = width * 0.24;
    height += kind > 0.88 ? width * 1.5 * (1.0 - near) : 0.0;
    float top = foot + height;
    vec3 wall = kind < 0.25 ? vec3(0.86, 0.52, 0.52) : kind < 0.5 ? vec3(0.55, 0.63, 0.84) : kind < 0.8 ? vec3(0.93, 0.82, 0.74) : vec3(0.66, 0.55, 0.76);
    vec3 color = p.y > top - deep ? mix(wall, vec3(1.0, 0.96, 0.92), 0.6) : t > 0.62 ? wall * vec3(0.72, 0.74, 0.88) : wall;
    float row = (top - deep - p.y) / (width * 0.2);
    color = mix(color, color * vec3(0.62, 0.68, 0.85), near * step(0.3, fract(row)) * step(fract(row), 0.72) * step(0.35, fract(t * 5.0)) * step(0.0, row));
    return vec4(mix(color, air, mix(0.7, 0.2, near)), below(p.y, top));
}

void cover(inout vec4 color, vec4 over)
{
    color = mix(color, vec4(over.rgb, 1.0), over.a);
}

#pass fill=yes
#fragment
void main()
{
    vec2 p = vec2(uv.x * all, uv.y * 0.2 - 0.12);
    vec4 color = vec4(air, 0.0);
    float hill = 0.058 * exp(-pow((p.x - 1.87) / 0.09, 2.0)) + 0.022 * exp(-pow((p.x - 1.71) / 0.09, 2.0));
    cover(color, vec4(mix(air, vec3(0.40, 0.62, 0.85), 0.45), below(p.y, 0.016 + 0.012 * sin(p.x * 9.0) + 0.005 * sin(p.x * 27.0))));
    cover(color, vec4(0.36, 0.70, 0.86, below(p.y, 0.0)));
    // Houses up the slope, between trees.
    cover(color, vec4(mix(air, vec3(0.30, 0.58, 0.46), 0.7), below(p.y, hill - 0.004 + 0.0015 * sin(p.x * 400.0))));
    for (int i = 0; i < 4; i++)
    {
        float k = float(i), foot = hill * (0.72 - 0.2 * k) - 0.003, width = all / 210.0;
        vec4 row = houses(p, foot, width, 0.35, 11.0 + k);
        cover(color, row * vec4(1.0, 1.0, 1.0, step(0.012, hill) * step(foot, p.y) * step(0.35, random(floor(p.x / width) * 3.1 + k))));
    }
    for (int i = 0; i < 6; i++)
    {
        float k = float(i) / 5.0;
        cover(color, houses(p, -0.004 - 0.085 * k * k, all / floor(mix(120.0, 30.0, k)), k, 57.0 * float(i)));
    }
    result = color;
}
