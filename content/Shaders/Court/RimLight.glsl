// A light runs round the ring that a ball has fallen through.
#queue 3000
uniform vec4 _Color = #FF7A2E;
uniform float _Age = 0;          // seconds
uniform float _Radius = 0.5;     // of half the mesh

#pass blend=alpha cull=none
#fragment
void main()
{
    vec2 p = uv * 2.0 - 1.0;
    float r = length(p);
    // Two lights, half a turn apart, and what they leave behind.
    float behind = fract(_Age * 2.6 - atan(p.x, p.y) / 3.14159);
    float light = (0.35 + 0.65 * exp(-behind * 3.0)) * (1.0 - smoothstep(0.5, 0.95, _Age));
    float ring = 1.0 - smoothstep(0.05, 0.09, abs(r - _Radius));
    float glow = exp(-abs(r - _Radius) * 6.5) * 0.75 * (1.0 - smoothstep(0.75, 1.0, r));
    result = vec4(mix(_Color.rgb, vec3(1.0, 0.97, 0.85), ring * exp(-behind * 2.0)), max(ring, glow) * light);
}
