// The three-point line glows, and arrowheads run out over it.
#queue 2002
uniform vec4 _Color = #FFD25A;
uniform float _BaseLine = 14;       // where it lies along z

#include "Court/Arc"

#pass blend=alpha cull=none
#fragment
void main()
{
    vec2 p = vec2(world.x, _BaseLine - world.z), fromRing = p - vec2(0.0, _Ring);
    float away = beyondArc(p), pixel = length(fwidth(p)) * 0.6 + 0.0005;
    float along = fromRing.y < 2.423 ? fromRing.y : atan(abs(fromRing.x), fromRing.y) * 6.75;
    float side = abs(fract(along / 1.5) - 0.5) * 1.5;
    float head = fract((away + side) / 0.9 - eye.w * 0.9) * 0.9;
    float arrow = (1.0 - smoothstep(-pixel, pixel, abs(head - 0.45) - 0.13)) * (1.0 - smoothstep(-pixel, pixel, side - 0.42));
    float path = smoothstep(-0.5, 0.1, away) * (1.0 - smoothstep(0.7, 1.5, away));
    float line = 1.0 - smoothstep(-pixel, pixel, abs(away) - 0.06);
    float shown = max(max(line, arrow * path), exp(-abs(away) * 5.0) * 0.3) * step(0.0, p.y);
    result = vec4(mix(_Color.rgb, vec3(1.0), line * 0.35), _Color.a * shown);
}
