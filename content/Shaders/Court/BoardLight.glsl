// A goal lights up the backboard: the glass flashes, and from below the ring a light runs up the frame on both sides.
#queue 3000
uniform vec4 _Color = #FF7A2E;
uniform float _Age = 0;                  // seconds
uniform vec4 _Size = 1.3,.9,.95,.585;    // half the mesh, half the board; metres

#pass blend=alpha cull=none
#fragment
void main()
{
    vec2 place = (uv * 2.0 - 1.0) * _Size.xy, out_ = abs(place) - _Size.zw;
    float far = length(max(out_, 0.0)) + min(max(out_.x, out_.y), 0.0);
    // 0 below the ring, 1 in the middle of the upper edge.
    float along = abs(atan(place.x / _Size.z, -place.y / _Size.w)) / 3.14159;
    float head = _Age / 0.38, behind = head - along;
    float rest = 1.0 - smoothstep(0.55, 0.95, _Age);
    float light = smoothstep(-0.06, 0.0, behind) * mix(0.55, 1.0, exp(-max(behind, 0.0) * 5.0)) * rest;
    float tube = (1.0 - smoothstep(0.026, 0.042, abs(far + 0.04))) * light;
    float glow = exp(-abs(far + 0.04) * 11.0) * 0.8 * light;
    float glass = step(far, -0.05) * (0.85 * exp(-_Age * 6.0) + 0.2 * rest) * (1.0 - 0.35 * length(place / _Size.zw));
    result = vec4(mix(_Color.rgb, vec3(1.0, 0.97, 0.9), tube * 0.75), max(max(tube, glow), glass) * (1.0 - smoothstep(0.2, 0.3, far)));
}
