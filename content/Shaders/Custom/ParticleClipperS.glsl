// Particles that end at the edge of a panel.
#queue 3000
uniform sampler2D _MainTex = painted by Paint/Dot 64 x 64;
uniform vec4 _Color = #FFFFFF;
uniform vec4 _Area = -1000, -1000, 1000, 1000;  // left, lower, right and upper side in the world

#pass blend=add cull=none
#fragment
void main()
{
    if (any(lessThan(world.xy, _Area.xy)) || any(greaterThan(world.xy, _Area.zw)))
        discard;
    result = texture(_MainTex, uv) * tint * _Color;
}
