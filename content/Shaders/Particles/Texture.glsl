// A picture for each particle.
#queue 3000
uniform sampler2D _MainTex = white;
uniform vec4 _Color = #FFFFFF;

#pass blend=alpha cull=none
#fragment
void main()
{
    result = texture(_MainTex, uv) * tint * _Color;
}
