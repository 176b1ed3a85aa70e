// Takes the steps out of slanted edges, where the graphics card is too weak to draw them smoothly.
uniform sampler2D _MainTex = white;

float light(vec2 place)
{
    return dot(texture(_MainTex, place).rgb, vec3(0.3, 0.59, 0.11));
}

#pass fill=yes
#fragment
void main()
{
    vec2 pixel = 1.0 / vec2(textureSize(_MainTex, 0));
    float a = light(uv + pixel * vec2(-0.5, 0.5)), b = light(uv + pixel * 0.5), c = light(uv - pixel * 0.5), d = light(uv + pixel * vec2(0.5, -0.5));
    vec3 color = texture(_MainTex, uv).rgb;

    // Across an edge the light changes, so it runs the other way.
    vec2 along = vec2(c + d - a - b, b + d - a - c);
    float contrast = length(along);
    if (contrast > 0.06)
    {
        along *= pixel / contrast;
        vec3 near = texture(_MainTex, uv + along * 0.5).rgb + texture(_MainTex, uv - along * 0.5).rgb;
        vec3 far = texture(_MainTex, uv + along * 1.5).rgb + texture(_MainTex, uv - along * 1.5).rgb;
        color = mix(color, (near + far) * 0.25, smoothstep(0.06, 0.2, contrast));
    }
    result = vec4(color, 1.0);
}
