// A petal that turns over as it falls; the pictures of the sheet are its age.
#queue 3000

#pass blend=alpha cull=none write=no
#fragment
const float pictures = 24.0;

void main()
{
    float age = floor(uv.x * pictures) / pictures;
    vec2 place = vec2(fract(uv.x * pictures), uv.y) * 2.0 - 1.0;
    float sway = sin(age * 9.0) * 0.9, facing = cos(age * 14.0);
    place = mat2(cos(sway), sin(sway), -sin(sway), cos(sway)) * place;
    place.x /= max(abs(facing), 0.22);
    // Round at the top, with a notch, and pointed where it grew.
    float width = 0.62 * sqrt(max(1.0 - place.y * place.y, 0.0)) * (0.62 + 0.38 * place.y);
    float edge = max(abs(place.x) - width, place.y - 0.6 - abs(place.x) * 0.9), soft = fwidth(edge);
    float shape = 1.0 - smoothstep(-soft, soft, edge);
    vec3 shown = mix(tint.rgb, vec3(1.0, 0.93, 0.95), smoothstep(-0.75, 0.1, place.y)) * (facing > 0.0 ? 1.0 : 0.82);
    result = vec4(shown, tint.a * shape);
}
