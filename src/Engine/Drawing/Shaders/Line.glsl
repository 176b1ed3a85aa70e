// Lines of the debugger: their points are in the world already. Nothing hides them, not even the floor that they lie on.
#pass cull=none test=no write=no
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
