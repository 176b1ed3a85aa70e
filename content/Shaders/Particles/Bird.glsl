// A gull that beats its wings, seen from behind; the pictures of the sheet are its age.
#queue 3000

#pass blend=alpha cull=none write=no
#fragment
const float pictures = 24.0;

void main()
{
    float age = floor(uv.x * pictures) / pictures;
    vec2 place = vec2(fract(uv.x * pictures), uv.y) * 2.0 - 1.0;
    float beat = sin(age * 37.7), x = abs(place.x);
    // The wings bend: their tips follow the beat late.
    float middle = beat * 0.62 * pow(x, 1.15) - 0.35 * x * x * cos(age * 37.7);
    float wing = abs(place.y - middle) - 0.17 * sqrt(max(1.0 - x / 0.96, 0.0)) * (0.45 + x);
    float body = length(place * vec2(1.0, 0.8) + vec2(0.0, 0.03)) - 0.15;
    float edge = min(wing, body), soft = fwidth(place.y);
    float inked = 1.0 - smoothstep(0.05 - soft, 0.05 + soft, edge), inner = 1.0 - smoothstep(-soft, soft, edge);
    vec3 shown = mix(vec3(0.2, 0.17, 0.32), tint.rgb * (place.y < middle ? 0.86 : 1.0), inner);
    result = vec4(shown, tint.a * inked);
}
