// The part of the ground that a defender should stand on: from an attacker towards the basket, which is up on the mesh. Two shoes
// show where, until he is there.
#queue 2003
uniform vec4 _Color = #05F019;
uniform float _Near = 0.28;     // of half the mesh, as the next
uniform float _Far = 0.96;
uniform float _Opening = 60;    // degrees
uniform float _Taken = 0;       // 1: he is there

// Below 0 inside the print of a shoe whose toes point down.
float shoe(vec2 p)
{
    return min(length((p + vec2(0.0, 0.022)) / vec2(0.034, 0.05)), length((p - vec2(0.0, 0.058)) / vec2(0.026, 0.026))) - 1.0;
}

#pass blend=alpha cull=none
#fragment
void main()
{
    vec2 p = uv * 2.0 - 1.0;
    float r = length(p), pixel = fwidth(r) * 0.8, turn = abs(atan(p.x, p.y));
    float side = (turn - radians(_Opening) * 0.5) * r;
    float inside = (1.0 - smoothstep(-pixel, pixel, side)) * smoothstep(-pixel, pixel, r - _Near) * (1.0 - smoothstep(-pixel, pixel, r - _Far));
    float edge = 1.0 - smoothstep(0.0, 0.022, min(min(-side, r - _Near), _Far - r));
    float beat = 0.5 + 0.5 * sin(eye.w * 6.0);
    float fill = mix(0.34 + 0.16 * beat, 0.3, _Taken);
    float middle = min(0.45, (_Near + _Far) * 0.5);
    float print = shoe(vec2(abs(p.x) - 0.055, p.y - middle)), soft = fwidth(print) * 0.8;
    float shoes = (1.0 - smoothstep(-soft, soft, print)) * (1.0 - _Taken) * inside;
    result = vec4(mix(_Color.rgb, vec3(1.0, 0.98, 0.92), shoes), max(shoes * 0.95, _Color.a * inside * max(edge * 1.5, fill) * (1.1 - 0.45 * r)));
}
