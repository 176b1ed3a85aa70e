// Storeys of windows, some lit; uv in metres, one colour a house.
#queue 2020
uniform vec4 _Color = #FFFFFF;
uniform vec4 _Glass = 0.26, 0.30, 0.44;
uniform vec4 _Sky = 0.50, 0.52, 0.66;       // what the upper half of a pane mirrors
uniform float _Awake = 0.3;                 // share of lit windows
uniform float _Glow = 0.55;
uniform float _Own = 0;                     // how much lit windows keep of their light where the surroundings are dark

#include "Light"
#include "Random"

// 1 inside a box around a middle.
float inside(vec2 away, vec2 reach, vec2 width)
{
    vec2 part = 1.0 - smoothstep(reach - width, reach + width, away);
    return part.x * part.y;
}

#pass
#fragment
void main()
{
    vec2 bay = uv / vec2(1.75, 2.75), f = fract(bay), number = floor(bay);
    vec2 width = fwidth(bay) * 0.7, away = abs(f - vec2(0.5, 0.52));
    float row = floor(uv.y / 0.3);
    vec3 wall = tint.rgb * _Color.rgb * (0.93 + 0.1 * random(vec2(floor(uv.x / 0.7 + 0.5 * mod(row, 2.0)), row)) * clamp(1.3 - fwidth(uv.x) * 3.0, 0.0, 1.0));
    vec3 frame = mix(wall * 1.28, vec3(0.98, 0.93, 0.86), 0.35);
    vec3 color = mix(wall, frame, inside(away, vec2(0.27, 0.33), width));
    color = mix(color, frame * 1.05, inside(vec2(away.x, abs(f.y - 0.165)), vec2(0.31, 0.025), width));
    color = mix(color, color * 0.62, inside(vec2(away.x, abs(f.y - 0.125)), vec2(0.31, 0.02), width));

    float glass = inside(away, vec2(0.225, 0.295), width) * smoothstep(0.012, 0.012 + width.x, away.x) * smoothstep(0.012, 0.012 + width.y, abs(f.y - 0.58));
    float who = random(number + floor(tint.xy * 50.0)), shines = 0.0;
    vec3 pane = mix(_Glass.rgb, _Sky.rgb, smoothstep(0.3, 0.7, f.y + f.x * 0.35));
    if (who > 1.0 - _Awake)
    {
        pane = vec3(1.0, 0.80, 0.46);
        shines = glass * _Glow;
    }
    else if (who < 0.22)
        pane = mix(pane, vec3(0.93, 0.88, 0.80), step(0.55, f.y));
    color = mix(color, pane, glass);
    vec3 shown = mix(matte(color, normalize(normal), extra.x), color * 1.08 + 0.05, shines);
    result = vec4(mix(haze(shown), shown, shines * _Own), 1.0);
}
