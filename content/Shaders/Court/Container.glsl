// The corrugated sides of containers; uv in metres. The court's name is painted over the whole stack behind the basket.
uniform sampler2D _Name = painted by Paint/DockName 2048 x 256;
uniform vec4 _NamePlace = -9.2, 1.59, 15, 1.875;   // its left end and foot, its width and height
uniform vec4 _Letters = #E4E9EC;
uniform vec4 _Edge = #1D2B50;
uniform sampler2D _Noise = painted by Paint/Noise 512 x 512;

#include "Light"

#pass
#fragment
void main()
{
    vec3 n = normalize(normal);
    vec3 color = tint.rgb;
    vec4 wide = texture(_Noise, (world.xy + world.z) * vec2(0.11, 0.07));
    float bare = smoothstep(0.66, 0.72, wide.r + 0.12 * texture(_Noise, uv * 0.6).g);
    if (n.z < -0.5)
    {
        vec2 place = (world.xy - _NamePlace.xy) / _NamePlace.zw;
        vec4 name = texture(_Name, place) * step(max(abs(place.x - 0.5), abs(place.y - 0.5)), 0.5);
        float stays = 1.0 - 0.75 * bare;
        color = mix(color, _Edge.rgb, name.g * stays);
        color = mix(color, _Letters.rgb * mix(vec3(0.80, 0.88, 0.96), vec3(1.0), smoothstep(0.45, 0.47, place.y)), name.r * stays);
    }
    color *= 0.94 + 0.12 * wide.g;
    color = mix(color, color * vec3(0.86, 0.74, 0.68), bare * 0.5);

    float rib = fract(uv.x / 0.3), width = fwidth(uv.x / 0.3);
    float groove = smoothstep(0.5 - width, 0.5 + width, rib) * (1.0 - smoothstep(0.9 - width, 0.9 + width, rib));
    color *= 1.0 - 0.13 * groove * clamp(1.3 - width * 2.5, 0.0, 1.0);
    color = haze(matte(color, n, extra.x));
    // In play the wall is calmer than whoever plays before it.
    color = mix(color, vec3(0.28, 0.35, 0.54), 0.36 * fromAbove());
    result = vec4(behindCrowd(color, vec3(0.66, 0.70, 0.84)), 1.0);
}
