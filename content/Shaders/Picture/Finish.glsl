// What the camera of a film would add: glow, contrast, warm light from an upper corner, dark corners.
uniform sampler2D _MainTex = white;
uniform sampler2D _GlowTex = black;
uniform vec4 _Look = 0.13, 0.3, 0.62;  // glow, contrast, dark corners; last: sharpness, for pictures that will be enlarged
uniform vec4 _Wash = #FFA85733;
uniform float _WashFrom = 0.02;        // 0 at the left edge, 1 at the right

float lightOf(vec3 color)
{
    return dot(color, vec3(0.3, 0.59, 0.11));
}

// Smooths the steps of slanting edges: mixes each pixel with those before and behind it along the edge.
vec3 withoutSteps(vec3 color, vec2 pixel)
{
    // Each of the four is the middle of four pixels.
    float a = lightOf(texture(_MainTex, uv + pixel * vec2(-0.5, 0.5)).rgb), b = lightOf(texture(_MainTex, uv + pixel * vec2(0.5, 0.5)).rgb);
    float c = lightOf(texture(_MainTex, uv + pixel * vec2(-0.5, -0.5)).rgb), d = lightOf(texture(_MainTex, uv + pixel * vec2(0.5, -0.5)).rgb);
    float darkest = min(min(a, b), min(c, d)), brightest = max(max(a, b), max(c, d));
    if (brightest - darkest < max(0.05, brightest * 0.12))
        return color;
    vec2 along = vec2(a + b - c - d, a + c - b - d);
    along = clamp(along / (min(abs(along.x), abs(along.y)) + 0.02), -4.0, 4.0) * pixel;
    vec3 near = 0.5 * (texture(_MainTex, uv + along * 0.17).rgb + texture(_MainTex, uv - along * 0.17).rgb);
    vec3 far = 0.5 * near + 0.25 * (texture(_MainTex, uv + along * 0.5).rgb + texture(_MainTex, uv - along * 0.5).rgb);
    float light = lightOf(far);
    return light < darkest || light > brightest ? near : far;
}

#pass fill=yes
#fragment
void main()
{
    vec4 drawn = texture(_MainTex, uv);
    vec3 color = drawn.rgb;
    vec2 pixel = 1.0 / vec2(textureSize(_MainTex, 0));
#ifndef PLAIN
    if (_Look.w == 0.0 && drawn.a > 0.5)
        color = withoutSteps(color, pixel);
#endif
    if (_Look.w > 0.0)
    {
        vec3 around = texture(_MainTex, uv + pixel * vec2(0.75, 0.25)).rgb + texture(_MainTex, uv - pixel * vec2(0.75, 0.25)).rgb
            + texture(_MainTex, uv + pixel * vec2(-0.25, 0.75)).rgb + texture(_MainTex, uv - pixel * vec2(-0.25, 0.75)).rgb;
        color = clamp(color + (color - around * 0.25) * _Look.w, 0.0, 1.0);
    }
    vec3 glow = texture(_GlowTex, uv).rgb;
    color = mix(color, glow, _Look.x * 0.3) + glow * glow * _Look.x;
    float light = lightOf(color);
    color = mix(vec3(light), color, 1.0 + _Look.y / 3.0);
    color = mix(color, color * color * (3.0 - 2.0 * color), _Look.y);
    color *= mix(vec3(0.98, 0.97, 1.04), vec3(1.03, 1.0, 0.965), smoothstep(0.15, 0.8, light));
    float wash = max(0.0, 1.0 - length((uv - vec2(_WashFrom, 1.02)) * vec2(1.0, 0.75)) / 1.05);
    color += _Wash.rgb * wash * wash * _Wash.a;
    color *= mix(vec3(1.0), vec3(0.62, 0.55, 0.72), smoothstep(0.34, 0.78, length((uv - 0.5) * vec2(1.0, 0.95))) * _Look.z);
    result = vec4(color, 1.0);
}
