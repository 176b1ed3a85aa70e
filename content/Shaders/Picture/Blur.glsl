// A soft copy, in one direction at a time.
uniform sampler2D _MainTex = white;
uniform vec2 _Step = 0, 0;

#pass fill=yes
#fragment
void main()
{
    // A bell, 13 steps wide. A place between two pixels gives both of them.
    vec3 sum = texture(_MainTex, uv).rgb * 0.153;
    sum += (texture(_MainTex, uv + _Step * 1.447).rgb + texture(_MainTex, uv - _Step * 1.447).rgb) * 0.257;
    sum += (texture(_MainTex, uv + _Step * 3.378).rgb + texture(_MainTex, uv - _Step * 3.378).rgb) * 0.129;
    sum += (texture(_MainTex, uv + _Step * 5.314).rgb + texture(_MainTex, uv - _Step * 5.314).rgb) * 0.037;
    result = vec4(sum, 1.0);
}
