// Washing and small kites in the wind.
#include "Light"

#pass cull=none
#vertex
#include "Court/Wind"

#fragment
void main()
{
    vec3 n = normalize(normal), towardsEye = eye.xyz - world;
    n *= sign(dot(n, towardsEye) + 1e-4);
    vec3 color = tint.rgb;
    // A dark hem.
    vec2 fromEdge = min(uv, 1.0 - uv) / fwidth(uv);
    color = mix(color * 0.45, color, smoothstep(0.6, 1.6, min(fromEdge.x, fromEdge.y)));
    result = vec4(haze(matte(color, n, 1.0)), 1.0);
}
