// A soap bubble: a thin skin whose colours run round it, and the sky in its upper half.
#queue 3000

#pass blend=alpha cull=none write=no
#fragment
void main()
{
    vec2 place = uv * 2.0 - 1.0;
    float r = length(place), soft = fwidth(r) * 1.2;
    float skin = smoothstep(0.62, 0.86, r) * (1.0 - smoothstep(0.96 - soft, 0.96, r));
    float inside = 1.0 - smoothstep(0.9, 0.96, r);
    vec3 film = 0.5 + 0.5 * cos(atan(place.y, place.x) * 2.0 + place.y * 2.0 + vec3(0.0, 2.1, 4.2));
    float shine = 1.0 - smoothstep(0.12, 0.2, length((place - vec2(-0.34, 0.42)) * vec2(1.0, 1.5)));
    vec3 shown = mix(tint.rgb, film, 0.3 * skin);
    result = vec4(mix(shown, vec3(1.0), shine), tint.a * max(max(skin, 0.16 * inside), shine));
}
