// A star with four points and a hot middle.
#queue 3000

#pass blend=alpha cull=none write=no
#fragment
void main()
{
    vec2 place = abs(uv * 2.0 - 1.0);
    float reach = sqrt(place.x) + sqrt(place.y), soft = fwidth(reach);
    float inked = 1.0 - smoothstep(0.98 - soft, 0.98, reach), inner = 1.0 - smoothstep(0.84 - soft, 0.84, reach);
    vec3 shown = mix(vec3(0.72, 0.2, 0.1), mix(tint.rgb, vec3(1.0, 0.98, 0.86), 1.0 - smoothstep(0.35, 0.75, reach)), inner);
    result = vec4(shown, tint.a * inked);
}
