// A colour that lets others shine through.
#queue 3000
uniform vec4 _Color = #FFFFFF80;

#pass blend=alpha cull=none
#fragment
void main()
{
    result = _Color * tint;
}
