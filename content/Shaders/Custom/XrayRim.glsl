// A body of light: clear at its edges, nearly gone in the middle.
uniform sampler2D _MainTex = white;
uniform vec4 _RimColor = #00B5FF;
uniform float Intensity = 1;

#pass
#fragment
void main()
{
    float edgeOn = 1.0 - abs(dot(normalize(normal), normalize(eye.xyz - world)));
    vec3 own = texture(_MainTex, uv).rgb * tint.rgb;
    result = vec4(mix(own * 0.25, _RimColor.rgb, 0.6) + _RimColor.rgb * pow(edgeOn, 1.5) * Intensity, mix(0.25, 0.95, edgeOn));
}
