// The trail behind a player. First pass: the trail so far (_Tex1) fades, the player as he is now (_MainTex) joins it.
// Second pass: the trail (_Tex1) lies over the picture (_Tex0).
uniform sampler2D _Tex0 = black;
uniform sampler2D _Tex1 = black;
uniform sampler2D _MainTex = black;

#pass fold fill=yes
#fragment
void main()
{
    vec4 before = texture(_Tex1, uv), now = texture(_MainTex, uv);
    before.a *= 0.72;
    result = before.a > now.a ? before : now;
}

#pass show fill=yes
#fragment
void main()
{
    vec4 trail = texture(_Tex1, uv);
    result = vec4(mix(texture(_Tex0, uv).rgb, trail.rgb, trail.a * 0.7), 1.0);
}
