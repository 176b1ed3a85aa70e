// A soft white dot.
#pass fill=yes
#fragment
void main()
{
    result = vec4(1.0, 1.0, 1.0, pow(max(1.0 - length(uv - 0.5) * 2.0, 0.0), 1.5));
}
