// What the camera of a film would add: glow, contrast, warm light from the upper left, dark corners.
uniform sampler2D _MainTex = white;
uniform sampler2D _GlowTex = black;
uniform vec4 _Look = 0.13, 0.3, 0.62;  // glow, contrast, dark corners; last: sharpness, for pictures that will be enlarged
uniform vec4 _Wash = #FFA85733;

#pass fill=yes
#fragment
void main()
{
    vec3 color = texture(_MainTex, uv).rgb;
    if (_Look.w > 0.0)
    {
        vec2 pixel = 1.0 / vec2(textureSize(_MainTex, 0));
        vec3 around = texture(_MainTex, uv + pixel * vec2(0.75, 0.25)).rgb + texture(_MainTex, uv - pixel * vec2(0.75, 0.25)).rgb
            + texture(_MainTex, uv + pixel * vec2(-0.25, 0.75)).rgb + texture(_MainTex, uv - pixel * vec2(-0.25, 0.75)).rgb;
        color = clamp(color + (color - around * 0.25) * _Look.w, 0.0, 1.0);
    }
    vec3 glow = texture(_GlowTex, uv).rgb;
    color = mix(color, glow, _Look.x * 0.3) + glow * glow * _Look.x;
    float light = dot(color, vec3(0.3, 0.59, 0.11));
    color = mix(vec3(light), color, 1.0 + _Look.y / 3.0);
    color = mix(color, color * color * (3.0 - 2.0 * color), _Look.y);
    color *= mix(vec3(0.98, 0.97, 1.04), vec3(1.03, 1.0, 0.965), smoothstep(0.15, 0.8, light));
    float wash = max(0.0, 1.0 - length((uv - vec2(0.02, 1.02)) * vec2(1.0, 0.75)) / 1.05);
    color += _Wash.rgb * wash * wash * _Wash.a;
    color *= mix(vec3(1.0), vec3(0.62, 0.55, 0.72), smoothstep(0.34, 0.78, length((uv - 0.5) * vec2(1.0, 0.95))) * _Look.z);
    result = vec4(color, 1.0);
}
