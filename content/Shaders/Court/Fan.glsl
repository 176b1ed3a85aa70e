// The part of the ground that a defender should stand on: from an attacker towards the basket, which is up on the mesh.
#queue 2003
uniform vec4 _Color = #05F019;
uniform float _Near = 0.28;     // of half the mesh, as the next
uniform float _Far = 0.96;
uniform float _Opening = 60;    // degrees

#pass blend=alpha cull=none
#fragment
void main()
{
    vec2 p = uv * 2.0 - 1.0;
    float r = length(p), pixel = fwidth(r) * 0.8, turn = abs(atan(p.x, p.y));
    float side = (turn - radians(_Opening) * 0.5) * r;
    float inside = (1.0 - smoothstep(-pixel, pixel, side)) * smoothstep(-pixel, pixel, r - _Near) * (1.0 - smoothstep(-pixel, pixel, r - _Far));
    float edge = 1.0 - smoothstep(0.0, 0.022, min(min(-side, r - _Near), _Far - r));
    result = vec4(_Color.rgb, _Color.a * inside * max(edge * 1.8, 0.55) * (1.1 - 0.45 * r));
}
