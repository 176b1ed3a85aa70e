// The painted wall behind the court; uv covers it once.
uniform sampler2D _MainTex = painted by Paint/Mural 2048 x 512;
uniform sampler2D _Noise = painted by Paint/Noise 512 x 512;
uniform vec4 _Calm = 0.42, 0.42, 0.55, 0.32;
uniform vec4 _Lamps = 0, 0, 0, 0;   // the light of the lamps on the wall; a: how much of it there is

#include "Light"

// Three lamps at each side of the basket light the wall below them; 1 in the middle of their light.
float lampLight()
{
    const float apart = 3.4;
    float lamp = apart * clamp(floor(abs(world.x) / apart + 0.5), 1.0, 3.0);
    vec2 from = vec2(abs(abs(world.x) - lamp), 4.1 - world.y);
    float across = from.x / (0.45 + 0.62 * sqrt(max(from.y, 0.0)));
    float light = 0.55 * (1.0 - smoothstep(0.93, 1.0, across)) + 0.45 * (1.0 - smoothstep(0.58, 0.64, across));
    return light * (1.0 - smoothstep(1.2, 4.2, from.y));
}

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
    vec3 lit = color * _Lamps.rgb;
    color = haze(matte(color, normalize(normal), extra.x));
    // In play the wall is paler than whoever plays before it, and its foot, where the crowd stands, darker.
    color = mix(color, _Calm.rgb, _Calm.a * fromAbove());
    if (_Lamps.a > 0.0)
        color = mix(color, lit, _Lamps.a * lampLight());
    result = vec4(color * mix(vec3(1.0), vec3(0.62, 0.66, 0.82), fromAbove() * (1.0 - smoothstep(0.6, 1.9, world.y))), 1.0);
}
