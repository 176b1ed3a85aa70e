// The painted wall behind the court; uv covers it once.
uniform sampler2D _MainTex = painted by Paint/Mural 2048 x 512;
uniform sampler2D _Noise = painted by Paint/Noise 512 x 512;
uniform vec4 _Calm = 0.42, 0.42, 0.55, 0.32;
uniform vec4 _Unlit = 1, 1, 1;       // what is left of its colours beside the light of the lamps

#include "Light"
#include "Court/WallLamps"

#pass
#fragment
void main()
{
    vec3 color = texture(_MainTex, uv).rgb;
    vec2 place = world.xy + world.zz;
    color = mix(color, vec3(0.78, 0.68, 0.62), smoothstep(0.66, 0.76, texture(_Noise, place * 0.21).r + 0.1 * texture(_Noise, place * 0.9).g) * 0.3);
    float row = floor(world.y / 0.22);
    vec2 brick = vec2((world.x + world.z) / 0.55 + 0.5 * mod(row, 2.0), world.y / 0.22);
    vec2 away = abs(fract(brick) - 0.5);
    float width = max(fwidth(brick.x), fwidth(brick.y));
    color *= 1.0 - 0.13 * max(smoothstep(0.48 - width, 0.49, away.x), smoothstep(0.455 - width, 0.47, away.y)) * clamp(1.2 - width * 2.0, 0.0, 1.0);
    vec3 paint = color;
    color = haze(matte(color, normalize(normal), extra.x)) * _Unlit.rgb;
    // In play the wall is paler than whoever plays before it.
    color = mix(color, _Calm.rgb, _Calm.a * fromAbove());
    // Three lamps at each side of the basket, 3.4 m apart.
    float side = abs(world.x);
    color = lampLight(color, paint, vec2(side - 3.4 * clamp(floor(side / 3.4 + 0.5), 1.0, 3.0), 4.1 - world.y));
    result = vec4(behindCrowd(color, vec3(0.62, 0.66, 0.82)), 1.0);
}
