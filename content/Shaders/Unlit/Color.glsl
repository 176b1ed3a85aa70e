// One colour, whatever the light.
uniform vec4 _Color = #FFFFFF;

#pass
#fragment
void main()
{
    result = _Color;
}
