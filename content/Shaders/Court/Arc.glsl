uniform float _Ring = 1.2;          // its distance from the base line

// How far a place is behind the three-point line; negative inside. x from the long axis, y from the base line.
float beyondArc(vec2 p)
{
    vec2 fromRing = p - vec2(0.0, _Ring);
    return max(fromRing.y < 2.423 ? abs(p.x) - 6.3 : length(fromRing) - 6.75, -p.y);
}
