// The sky over the town, on a box around everything: an evening, unless the material says otherwise.
#queue 2500
uniform vec4 _Top = 0.30, 0.47, 0.80;
uniform vec4 _Middle = 0.58, 0.72, 0.92;
uniform vec4 _Low = 0.98, 0.86, 0.72;
uniform vec4 _Horizon = 1.0, 0.76, 0.58;
uniform vec4 _Glow = 0.30, 0.17, 0.05;              // around the sun
uniform vec4 _Cloud = 1.0, 0.93, 0.84;
uniform vec4 _CloudShade = 0.90, 0.66, 0.74;
uniform vec4 _FarTown = 0.93, 0.76, 0.74;
uniform vec4 _NearTown = 0.70, 0.62, 0.78;
uniform vec4 _Windows = 1.0, 0.86, 0.62, 0.22;      // a: how bright
uniform float _Awake = 0.2;                         // share of lit windows
uniform float _Stars = 0;                           // with them comes a moon
uniform sampler2D _Noise = painted by Paint/Noise 512 x 512;

#include "Random"

#pass cull=none write=no
#vertex
#include "Court/SkyBox"

#fragment
// Few and large stars, and a full moon above the houses on the right.
vec3 night(vec3 color, vec3 way, float pixel)
{
    vec2 place = vec2(atan(way.x, way.z), asin(way.y)) / 0.045;
    vec2 cell = floor(place);
    float which = random(cell.x * 3.7 + cell.y * 57.3);
    float away = length(fract(place) - 0.25 - 0.5 * vec2(random(which * 91.0), random(which * 47.0)));
    float twinkle = 0.75 + 0.25 * sin(eye.w * (0.6 + which) + which * 50.0);
    color += _Stars * vec3(0.80, 0.84, 1.0) * step(0.72, which) * (1.0 - smoothstep(0.03, 0.05 + 0.06 * fract(which * 13.0), away)) * twinkle * smoothstep(0.12, 0.35, way.y);

    const vec3 moon = normalize(vec3(0.33, 0.37, 1.0)), right = normalize(vec3(moon.z, 0.0, -moon.x));
    vec2 on = vec2(dot(way, right), dot(way, cross(moon, right))) / 0.046;
    float fromMoon = distance(way, moon);
    color += vec3(0.24, 0.26, 0.40) * exp(-fromMoon * 8.0) * _Stars;
    float seas = min(min(length(on - vec2(-0.35, 0.28)) - 0.30, length(on - vec2(0.10, 0.42)) - 0.18), min(length(on - vec2(0.30, -0.30)) - 0.24, length(on - vec2(-0.2, -0.42)) - 0.12));
    vec3 disc = mix(vec3(0.76, 0.76, 0.84), vec3(0.99, 0.97, 0.88), smoothstep(-0.02, 0.02, seas));
    return mix(disc, color, smoothstep(0.046 - pixel, 0.046 + pixel, fromMoon));
}

// The hill behind the town, and the lanterns along the way up.
vec3 hill(vec3 color, float around, float up, float pixel)
{
    const float middle = -0.27, lowest = 0.13, top = 0.326;
    float across = (around - middle) / 0.42;
    float height = top * exp(-across * across) + 0.006 * sin(around * 61.0) + 0.004 * sin(around * 147.0);
    color = mix(color, _NearTown.rgb * mix(0.95, 0.62, smoothstep(0.1, 0.3, up)), 1.0 - smoothstep(height - pixel, height + pixel, up));
    if (abs(across) > 1.0 || up > top + 0.03)
        return color;
    // 40 of them, closer together and smaller towards the top; only those about as high as this place light it.
    float nearest = floor((up - lowest) / (top - lowest) * 39.0 + 0.5);
    for (float i = max(nearest - 3.0, 0.0); i <= min(nearest + 3.0, 39.0); i++)
    {
        float part = i / 39.0;
        vec2 lantern = vec2(middle + 0.24 * (1.0 - part) * sin(part * part * 3.0 + part * 7.0), mix(lowest, top, part));
        float away = length(vec2(around, up) - lantern), size = mix(0.0026, 0.0014, part);
        color += _Windows.rgb * (1.1 * (1.0 - smoothstep(size, size + pixel, away)) + 0.2 * exp(-away * 130.0));
    }
    return color;
}

void main()
{
    vec3 way = normalize(world - eye.xyz);
    float up = way.y, pixel = fwidth(up);
    vec3 color = mix(_Horizon.rgb, _Low.rgb, smoothstep(-0.02, 0.10, up));
    color = mix(color, _Middle.rgb, smoothstep(0.06, 0.30, up));
    color = mix(color, _Top.rgb, smoothstep(0.25, 0.75, up));
    // What is lower stands behind the town.
    bool isNight = _Stars > 0.0 && up > 0.08;
    if (isNight)
        color = night(color, way, pixel);
    color += _Glow.rgb * pow(max(dot(way, normalize(vec3(sun.x, 0.1, sun.z))), 0.0), 5.0);

    vec2 place = way.xz / (max(up, 0.0) + 0.22);
    float cloud = texture(_Noise, place * 0.075 + 0.1).r * 0.65 + texture(_Noise, place * 0.19).r * 0.35;
    float above = texture(_Noise, place * 0.075 + 0.1 + vec2(0.012, -0.010)).r * 0.65 + texture(_Noise, place * 0.19 + vec2(0.02, -0.02)).r * 0.35;
    vec3 cloudColor = mix(_CloudShade.rgb, _Cloud.rgb, smoothstep(-0.02, 0.05, cloud - above + 0.01));
    color = mix(color, cloudColor, smoothstep(0.545, 0.585, cloud) * smoothstep(0.02, 0.12, up) * 0.85);

    float around = atan(way.x, way.z);
    if (isNight)
        color = hill(color, around, up, pixel);

    // Three rows of distant houses.
    if (up < 0.25)
    {
        for (int i = 0; i < 3; i++)
        {
            float k = float(i), width = mix(0.030, 0.055, k * 0.5), place = around / width + k * 7.3, house = floor(place), t = fract(place);
            float height = 0.085 - 0.018 * k + 0.075 * random(house + k * 31.0) * (1.0 - 0.25 * k);
            height += random(house * 1.7 + k) > 0.72 && abs(t - 0.5) < 0.05 ? 0.035 : 0.0;
            height += random(house * 2.3 + k) > 0.6 && abs(t - 0.5) < 0.28 ? 0.014 : 0.0;
            vec2 window = vec2(t * width / 0.0062, up / 0.0105);
            float lit = step(1.0 - _Awake, random(floor(window.x) * 3.1 + floor(window.y) * 17.7 + house)) * step(0.25, fract(window.x)) * step(0.35, fract(window.y));
            vec3 wall = mix(_FarTown.rgb, _NearTown.rgb, k * 0.5);
            wall = mix(wall, _Windows.rgb, lit * _Windows.a * smoothstep(0.0, 0.05, height - up));
            wall = mix(wall, _Horizon.rgb, smoothstep(0.14, -0.02, up) * 0.45);
            color = mix(color, wall, 1.0 - smoothstep(height - pixel, height + pixel, up));
        }
    }
    result = vec4(color, 1.0);
}
