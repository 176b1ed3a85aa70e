// A soft dot of light.
#queue 3000
uniform vec4 _Color = #FFFFFF;

#pass blend=add cull=none
#fragment
void main()
{
    float away = length(uv - 0.5) * 2.0;
    result = vec4(_Color.rgb * tint.rgb, _Color.a * tint.a * pow(max(1.0 - away, 0.0), 1.5));
}
