// Lines of the debugger: their points are in the world already.
#pass cull=none
#vertex
void main()
{
    tint = inColor;
    gl_Position = toClip * vec4(inPoint, 1.0);
}

#fragment
void main()
{
    result = tint;
}
