// The vertex stage of every pass that has none of its own.
void main()
{
    vec4 x, y, z;
    findPlace(x, y, z);
    vec4 point = vec4(inPoint, 1.0);
    world = vec3(dot(x, point), dot(y, point), dot(z, point));
    normal = turn(x, y, z, inNormal.xyz);
    uv = inUv;
    tint = inColor;
    extra = inExtra;
    rest = inPoint;
    receives = texelFetch(places, firstPlace + gl_InstanceID * 4 + 3).y;
    gl_Position = toClip * vec4(world, 1.0);
}
