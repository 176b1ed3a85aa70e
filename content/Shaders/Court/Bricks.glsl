// A brick wall; uv in metres.
uniform vec4 _Color = #B5655A;
uniform sampler2D _Noise = painted by Paint/Noise 512 x 512;

#include "Light"
#include "Random"
#include "Court/WallLamps"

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
    color = mix(color, color * 0.74, joint * near) * (0.9 + 0.2 * texture(_Noise, uv * 0.13).r);
    // A lamp every 6 m.
    vec3 shown = lampLight(haze(matte(color, normalize(normal), extra.x)), color, vec2(mod(world.z, 6.0) - 3.0, 4.3 - world.y));
    result = vec4(shown, 1.0);
}
