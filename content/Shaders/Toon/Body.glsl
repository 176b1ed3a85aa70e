// Two bands of light, a rim against the background, a small shine.
uniform vec4 _Color = #FFFFFF;
uniform vec4 _ColorFactor = #FFFFFF;
uniform sampler2D _MainTex = white;
uniform vec4 _MainTexPlace = 1, 1, 0, 0;
uniform vec4 _Shade = 1, 1, 1;
uniform float _Shine = 0;
uniform float _Grey = 0;

#include "Light"

vec4 body()
{
    vec4 color = texture(_MainTex, uv * _MainTexPlace.xy + _MainTexPlace.zw) * tint * _Color * _ColorFactor;
    vec3 n = normalize(normal), towardsEye = normalize(eye.xyz - world);
    float towards = dot(n, sun.xyz) + (extra.x - 0.92) * 0.55;
    float reaches = sunReaches(world, n, 1.4);
    float light = smoothstep(-0.01, 0.05, towards) * reaches;
    float open = mix(0.72, 1.0, smoothstep(0.25, 0.75, extra.x));
    vec3 shade = color.rgb * shadeColor.rgb * _Shade.rgb * mix(0.9, 1.0, smoothstep(-0.42, -0.36, towards)) * open;
    vec3 bright = color.rgb * sunColor.rgb * mix(0.93, 1.05, smoothstep(0.15, 0.95, towards));
    vec3 shown = mix(shade, bright, light);

    shown += _Shine * edge(0.93, dot(n, normalize(sun.xyz + towardsEye))) * mix(0.35, 1.0, light) * mix(color.rgb, vec3(1.0), 0.45);
    float fromBehind = dot(n, rim.xyz);
    float edgeOn = 1.0 - max(dot(n, towardsEye), 0.0) + 0.22 * fromBehind;
    shown += rimColor.rgb * smoothstep(0.56, 0.66, edgeOn) * smoothstep(-0.1, 0.25, fromBehind) * mix(vec3(0.3), color.rgb, 0.6) * mix(1.0, 0.6, light);
    shown = mix(shown, vec3(dot(shown, vec3(0.3, 0.59, 0.11))), clamp(_Grey, 0.0, 1.0)) + max(_Grey - 1.0, 0.0);
    return vec4(haze(shown), color.a);
}
