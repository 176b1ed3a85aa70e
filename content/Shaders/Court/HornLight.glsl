// The lights around the backboard, which burn when the clock has run out. The mesh is larger than the board by their glow.
#queue 3000
uniform vec4 _Color = #FF2A1E;
uniform vec4 _Size = 1.3,.9,.95,.585;   // half the mesh, half the board; metres

#pass blend=alpha cull=none
#fragment
void main()
{
    vec2 out_ = abs(uv * 2.0 - 1.0) * _Size.xy - _Size.zw;
    float far = length(max(out_, 0.0)) + min(max(out_.x, out_.y), 0.0);
    float tube = 1.0 - smoothstep(0.022, 0.034, abs(far + 0.03));
    float glow = exp(-abs(far + 0.03) * 13.0) * 0.75;
    result = vec4(mix(_Color.rgb, vec3(1.0, 0.9, 0.82), tube * 0.55), max(tube, glow) * (1.0 - smoothstep(0.2, 0.31, far)));
}
