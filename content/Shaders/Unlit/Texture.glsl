// A picture, whatever the light.
uniform sampler2D _MainTex = white;
uniform vec4 _MainTexPlace = 1, 1, 0, 0;
uniform vec4 _Color = #FFFFFF;

#pass
#fragment
void main()
{
    result = texture(_MainTex, uv * _MainTexPlace.xy + _MainTexPlace.zw) * _Color;
}
