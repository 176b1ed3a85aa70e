// Noon above the city, on a box around everything.
#queue 2500
uniform sampler2D _City = painted by Paint/City 4096 x 256;
uniform sampler2D _Noise = painted by Paint/Noise 512 x 512;

#include "Light"

#pass cull=none write=no
#vertex
#include "Court/SkyBox"

#fragment
void main()
{
    vec3 way = world - eye.xyz;
    // The city sinks as the camera rises, like the parapet before it: there is always sky behind the basket.
    float up = way.y / length(way.xz) + 0.032 * (eye.y - 1.9) - 0.03;
    // Its picture covers a third of the way around.
    float around = atan(way.x, way.z) / 2.0944;
    const vec3 top = vec3(0.13, 0.40, 0.82), middle = vec3(0.30, 0.64, 0.94), low = vec3(0.70, 0.89, 0.97);
    vec3 color = mix(low, middle, smoothstep(-0.01, 0.11, up));
    color = mix(color, top, smoothstep(0.1, 1.0, up));

    vec2 place = vec2(around * 2.2, up * 2.6);
    float cloud = texture(_Noise, place * 0.5 + 0.1).r * 0.7 + texture(_Noise, place * 1.3).r * 0.3;
    float above = texture(_Noise, place * 0.5 + 0.1 + vec2(0.0, 0.02)).r * 0.7 + texture(_Noise, place * 1.3 + vec2(0.0, 0.03)).r * 0.3;
    float covers = smoothstep(0.6, 0.62, cloud) * smoothstep(0.0, 0.06, up) * (1.0 - smoothstep(0.8, 1.4, up));
    color = mix(color, mix(vec3(0.74, 0.82, 0.96), vec3(1.0), smoothstep(-0.01, 0.02, cloud - above)), 0.9 * covers);

    // The picture ends on the walls of the nearest houses, whose storeys repeat further down; each is a 150th of its width high.
    const float lowest = -0.11, storey = 2.0944 / 150.0;
    vec2 inPicture = vec2(around, min((up + 0.12) / 0.2, 0.98));
    float shown = up < lowest ? lowest + mod(up - lowest, storey) : up;
    vec4 city = textureGrad(_City, vec2(around, min((shown + 0.12) / 0.2, 0.98)), dFdx(inPicture), dFdy(inPicture));
    color = mix(color, city.rgb, city.a);
    // Quieter in play.
    color = mix(color, vec3(0.42, 0.58, 0.78), 0.2 * fromAbove());
    result = vec4(color, 1.0);
}
