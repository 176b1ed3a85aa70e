// Soft dots of light, unless the material has another picture.
#queue 3000
uniform sampler2D _MainTex = painted by Paint/Dot 64 x 64;
uniform vec4 _Color = #FFFFFF;

#pass blend=add cull=none
#fragment
void main()
{
    result = texture(_MainTex, uv) * tint * _Color;
}
