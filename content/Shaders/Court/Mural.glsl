// The painted wall behind the court; uv covers it once.
uniform sampler2D _MainTex = painted by Paint/Mural 2048 x 512;
uniform sampler2D _Noise = painted by Paint/Noise 512 x 512;

#include "Light"

#pass
#fragment
void main()
{
    vec3 color = texture(_MainTex, uv).rgb;
    vec2 place = world.xy + world.zz;
    color = mix(color, vec3(0.62, 0.52, 0.50), smoothstep(0.64, 0.74, texture(_Noise, place * 0.21).r + 0.1 * texture(_Noise, place * 0.9).g) * 0.55);
    float row = floor(world.y / 0.22);
    vec2 brick = vec2((world.x + world.z) / 0.55 + 0.5 * mod(row, 2.0), world.y / 0.22);
    vec2 away = abs(fract(brick) - 0.5);
    float width = max(fwidth(brick.x), fwidth(brick.y));
    color *= 1.0 - 0.13 * max(smoothstep(0.48 - width, 0.49, away.x), smoothstep(0.455 - width, 0.47, away.y)) * clamp(1.2 - width * 2.0, 0.0, 1.0);
    // During play nothing behind the players may be as strong as their shirts and the ball. The crowd stands before a dark blue foot;
    // light lies below each lamp, and the last sun on the top.
    float play = fromAbove();
    color = mix(color, vec3(0.12, 0.08, 0.14) + dot(color, vec3(0.3, 0.59, 0.11)) * vec3(0.80, 0.59, 0.72), 0.70 * play);
    color = haze(matte(color, normalize(normal), extra.x));
    vec2 fromLamp = vec2(abs(world.x) - 7.0, world.y - 2.4) / vec2(2.8, 1.4);
    float lamp = exp(-dot(fromLamp, fromLamp)), sunset = smoothstep(-0.04, 0.04, world.y - 3.1 - 0.02 * world.x);
    vec3 light = mix(vec3(0.56, 0.66, 0.82), vec3(0.84, 0.82, 0.90), smoothstep(0.5, 2.8, world.y));
    light = mix(light, vec3(1.22, 1.16, 0.86), 0.85 * lamp);
    light = mix(light, vec3(1.26, 1.18, 1.10), 0.8 * sunset);
    result = vec4(color * mix(vec3(1.0), light, play), 1.0);
}
