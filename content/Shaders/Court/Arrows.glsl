// Arrowheads that run along a strip on the ground, one for each repeat.
#queue 2011
uniform vec4 _Color = #FFFC0A;
uniform vec4 _MainTexPlace = 1, 1, 0, 0;

#pass blend=alpha cull=none
#fragment
void main()
{
    vec2 p = fract(uv * _MainTexPlace.xy + _MainTexPlace.zw);
    float side = abs(p.x * 2.0 - 1.0);
    float along = fract(p.y + side * 0.45);
    float pixel = fwidth(uv.y * _MainTexPlace.y) + 1e-4;
    float head = smoothstep(0.3 - pixel, 0.3 + pixel, along) * (1.0 - smoothstep(0.72 - pixel, 0.72 + pixel, along));
    result = vec4(mix(_Color.rgb, vec3(1.0), 0.25), _Color.a * head * (1.0 - smoothstep(0.86, 0.94, side)));
}
