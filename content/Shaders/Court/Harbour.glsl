// A harbour at daybreak, on a box around everything: sky, the far shore, and water up to the quay.
#queue 2500
uniform vec4 _Dawn = 0.94, 0, -0.34, 0;     // where the sun comes up
uniform vec4 _Water = #2F6480;
uniform float _Level = -1.3;                // of the water, in metres
uniform sampler2D _Noise = painted by Paint/Noise 512 x 512;

#include "Random"

// 1 towards the sun, 0 on the other side.
float nearSun(vec3 way)
{
    return smoothstep(-0.65, 1.0, dot(normalize(vec3(way.x, 0.0, way.z)), _Dawn.xyz));
}

vec3 sky(vec3 way)
{
    const vec3 top = vec3(0.36, 0.53, 0.80), middle = vec3(0.62, 0.76, 0.91), low = vec3(0.90, 0.87, 0.86), horizon = vec3(0.86, 0.84, 0.90);
    float up = way.y, near = nearSun(way);
    vec3 color = mix(mix(horizon, vec3(0.98, 0.72, 0.62), near), mix(low, vec3(0.96, 0.80, 0.72), near), smoothstep(-0.01, 0.06, up));
    color = mix(color, middle, smoothstep(0.04, 0.20 + 0.08 * near, up));
    return mix(color, top, smoothstep(0.18, 0.70, up));
}

#pass cull=none write=no
#vertex
#include "Court/SkyBox"

#fragment
void main()
{
    vec3 way = normalize(world - eye.xyz);
    float up = way.y, near = nearSun(way);
    vec3 color;
    if (up > 0.0)
    {
        // Long thin clouds, lit from below.
        color = sky(way);
        vec2 place = way.xz / (up + 0.16) * vec2(0.05, 0.13);
        float cloud = texture(_Noise, place + 0.2).r * 0.7 + texture(_Noise, place * 2.7).r * 0.3;
        float below = texture(_Noise, place + vec2(0.2, 0.215)).r * 0.7 + texture(_Noise, place * 2.7 + vec2(0.0, 0.03)).r * 0.3;
        vec3 lit = mix(mix(vec3(0.80, 0.80, 0.92), vec3(0.80, 0.62, 0.74), near), mix(vec3(0.98, 0.90, 0.90), vec3(1.0, 0.80, 0.70), near), smoothstep(-0.02, 0.04, cloud - below));
        color = mix(color, lit, smoothstep(0.58, 0.62, cloud + 0.08 * near) * smoothstep(0.03, 0.12, up) * 0.8);

        // Sheds and silos on the far shore.
        float around = atan(way.x, way.z) / 0.045, shed = floor(around), pixel = fwidth(up);
        float height = 0.012 + 0.016 * random(shed) * random(shed + 0.5);
        color = mix(color, mix(vec3(0.62, 0.68, 0.82), vec3(0.90, 0.76, 0.72), near * 0.7), 1.0 - smoothstep(height - pixel, height + pixel, up));
    }
    else
    {
        vec2 place = eye.xz + way.xz * (eye.y - _Level) / max(-up, 0.004);
        float drift = eye.w * 0.006;
        float wave = texture(_Noise, place * vec2(0.018, 0.05) + vec2(drift, drift * 0.6)).r * 0.6 + texture(_Noise, place * vec2(0.05, 0.16) - vec2(drift, 0.0)).r * 0.4;
        vec3 mirrored = sky(normalize(vec3(way.x, 0.03 - 0.85 * up + 0.2 * (wave - 0.5), way.z)));
        color = mix(_Water.rgb, mirrored, clamp(0.25 + 0.7 * pow(1.0 + up, 6.0), 0.0, 0.9));
        // Troughs are darker; on the crests lies the light of the sky, and towards the sun its path.
        color *= mix(vec3(1.0), vec3(0.80, 0.88, 0.94), smoothstep(0.47, 0.44, wave) * smoothstep(0.0, -0.05, up));
        float glint = smoothstep(0.56, 0.575, wave + 0.08 * (texture(_Noise, place * vec2(0.11, 0.45) + drift).r - 0.5));
        color = mix(color, mix(vec3(0.66, 0.76, 0.86), vec3(1.0, 0.88, 0.70), near), glint * (0.25 + 0.6 * near) * (1.0 - 0.8 * smoothstep(0.3, 0.9, -up)));
    }
    result = vec4(color, 1.0);
}
