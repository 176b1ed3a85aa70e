// One wing of a great kite, from its body at the left to the tip. Metres: x from the middle, y from below.

#pass fill=yes
#fragment
const vec3 plum = vec3(0.42, 0.16, 0.42), rose = vec3(0.84, 0.30, 0.52), yellow = vec3(0.98, 0.80, 0.36), cream = vec3(1.0, 0.95, 0.84), teal = vec3(0.16, 0.60, 0.60);

void main()
{
    vec2 p = uv * vec2(9.0, 4.6);
    const float pixel = 0.012;
    vec4 color = vec4(plum, 0.0);
    // Feathers, from the lowest to the long one at the top.
    for (int i = 0; i < 8; i++)
    {
        float k = float(i) / 7.0, turn = mix(-0.75, 0.26, k), reach = mix(2.4, 8.6, pow(k, 0.8));
        vec2 root = vec2(0.3, 1.9), along = vec2(cos(turn), sin(turn)), from = p - root;
        float at = dot(from, along), aside = dot(from, vec2(-along.y, along.x)) + 0.05 * at * (1.0 - at / reach);
        float width = mix(0.18, 0.56, clamp(at / reach, 0.0, 1.0));
        float away = length(vec2(max(max(at - reach + width, -at), 0.0), aside)) - width;
        vec3 feather = mix(plum, rose, smoothstep(0.25, 0.26, at / reach));
        feather = mix(feather, i % 2 == 0 ? cream : yellow, smoothstep(0.74, 0.745, at / reach));
        color = mix(color, vec4(plum * 0.5, 1.0), 1.0 - smoothstep(-pixel, pixel, away - 0.04));
        color = mix(color, vec4(feather, 1.0), 1.0 - smoothstep(-pixel, pixel, away));
    }
    result = color;
}
