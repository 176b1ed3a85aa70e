// The soft dark below what stands or flies near the ground.
#queue 2002
uniform vec4 _Color = #1A143080;

#pass blend=alpha cull=none
#fragment
void main()
{
    float r = length(uv * 2.0 - 1.0);
    result = vec4(_Color.rgb, _Color.a * exp(-r * r * 3.2) * (1.0 - smoothstep(0.8, 1.0, r)));
}
