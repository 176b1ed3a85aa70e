// Shows where a shader is missing or broken.
#pass cull=none
#fragment
void main()
{
    vec3 cell = floor(world * 4.0);
    result = mod(cell.x + cell.y + cell.z, 2.0) < 1.0 ? vec4(1.0, 0.0, 1.0, 1.0) : vec4(0.1, 0.0, 0.1, 1.0);
}
