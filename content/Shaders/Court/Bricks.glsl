// A brick wall with painted lanterns; uv in metres. Neither is orange, because whoever dunks is seen before it.
uniform vec4 _Color = #9C5F70;
uniform sampler2D _Noise = painted by Paint/Noise 512 x 512;

#include "Light"
#include "Random"
#include "Court/WallLamps"

// A row of them on a cord, 3.2 m apart.
vec3 lanterns(vec3 color, vec2 p)
{
    float number = floor(p.x / 3.2), pixel = fwidth(p.x) + fwidth(p.y) + 0.01;
    vec2 from = p - vec2((number + 0.5) * 3.2, 2.15);
    float cord = abs(p.y - 3.35 + 0.3 * (1.0 - from.x * from.x / 2.56)) - 0.03;
    float rib = abs(fract(from.x / (0.38 * sqrt(max(1.0 - from.y * from.y * 1.15, 0.05)))) - 0.5) - 0.43;
    float paper = length(from * vec2(0.9, 1.0)) - 0.86;
    vec2 cap = abs(vec2(from.x, abs(from.y) - 0.84)) - vec2(0.36, 0.09);
    vec3 light = mod(number, 3.0) == 0.0 ? vec3(0.30, 0.56, 0.58) : mod(number, 3.0) == 1.0 ? vec3(0.66, 0.58, 0.70) : vec3(0.44, 0.42, 0.66);
    color = mix(color, light * mix(1.0, 0.74, smoothstep(-pixel, pixel, rib)), 1.0 - smoothstep(-pixel, pixel, paper));
    return mix(color, vec3(0.26, 0.20, 0.36), 1.0 - smoothstep(-pixel, pixel, min(cord, max(cap.x, cap.y))));
}

#pass
#fragment
void main()
{
    float row = floor(uv.y / 0.25);
    vec2 brick = vec2(uv.x / 0.6 + 0.5 * mod(row, 2.0), uv.y / 0.25);
    vec2 away = abs(fract(brick) - 0.5), width = fwidth(brick);
    float joint = max(smoothstep(0.47 - width.x, 0.485, away.x), smoothstep(0.43 - width.y, 0.45, away.y));
    float near = clamp(1.2 - width.y * 2.2, 0.0, 1.0);
    vec3 color = tint.rgb * _Color.rgb * mix(1.0, 0.92 + 0.16 * random(floor(brick)), near);
    color = mix(color, lanterns(color, uv), 0.92 - 0.45 * smoothstep(0.62, 0.72, texture(_Noise, uv * 0.21).r));
    color = mix(color, color * 0.74, joint * near) * (0.9 + 0.2 * texture(_Noise, uv * 0.13).r);
    // A lamp every 6 m.
    vec3 shown = lampLight(haze(matte(color, normalize(normal), extra.x)), color, vec2(mod(world.z, 6.0) - 3.0, 4.3 - world.y));
    result = vec4(shown, 1.0);
}
