// Shadow maps need places only.
#pass cull=none
#vertex
void main()
{
    vec4 x, y, z;
    findPlace(x, y, z);
    vec4 point = vec4(inPoint, 1.0);
    gl_Position = toClip * vec4(dot(x, point), dot(y, point), dot(z, point), 1.0);
}

#fragment
void main() { }
