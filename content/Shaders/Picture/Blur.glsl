// A soft copy, in one direction at a time.
uniform sampler2D _MainTex = white;
uniform vec2 _Step = 0, 0;

#pass fill=yes
#fragment
void main()
{
    vec3 sum = vec3(0.0);
    float all = 0.0;
    for (int i = -6; i <= 6; i++)
    {
        float weight = exp(-float(i * i) / 14.0);
        sum += weight * texture(_MainTex, uv + _Step * float(i)).rgb;
        all += weight;
    }
    result = vec4(sum / all, 1.0);
}
