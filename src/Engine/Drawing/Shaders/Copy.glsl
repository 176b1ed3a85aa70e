// A picture as it is.
uniform sampler2D _MainTex = white;

#pass fill=yes
#fragment
void main()
{
    result = texture(_MainTex, uv);
}
