// Soft puffs that hide what is behind them.
#queue 3000
uniform sampler2D _MainTex = painted by Paint/Dot 64 x 64;
uniform vec4 _Color = #FFFFFF;

#pass blend=alpha cull=none
#fragment
void main()
{
    result = vec4(tint.rgb * _Color.rgb, tint.a * _Color.a * texture(_MainTex, uv).a);
}
