// Enlarges along edges instead of across them: a thin slanted line stays a line and does not become a row of dots.
uniform sampler2D _MainTex = white;

vec3 at(ivec2 place)
{
    return texelFetch(_MainTex, place, 0).rgb;
}

#pass fill=yes
#fragment
void main()
{
    ivec2 size = textureSize(_MainTex, 0);
    vec2 place = uv * vec2(size) - 0.5, part = fract(place);
    ivec2 low = max(ivec2(floor(place)), 0), high = min(ivec2(floor(place)) + 1, size - 1);
    vec3 a = at(low), b = at(ivec2(high.x, low.y)), c = at(ivec2(low.x, high.y)), d = at(high);

    // Four pixels are two triangles that meet where the light changes least.
    const vec3 light = vec3(0.3, 0.59, 0.11);
    if (abs(dot(b - c, light)) < abs(dot(a - d, light)))
    {
        a = part.x + part.y < 1.0 ? a : b + c - d;
        d = b + c - a;
    }
    else
    {
        b = part.x > part.y ? b : a + d - c;
        c = a + d - b;
    }
    result = vec4(mix(mix(a, b, part.x), mix(c, d, part.x), part.y), 1.0);
}
