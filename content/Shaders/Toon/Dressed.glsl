// The vertex stage of a dressed body: the hem of a shirt lies over the shorts, however a thigh lifts them.
#vertex
void main()
{
    const float over = 0.05;  // metres towards the eye
    place();

    // Cloth at the height of the hips, near an end: that of shorts is at the knees.
    if (int(inExtra.z + 0.5) == 3 && inPoint.y > 0.86 && inPoint.y < 1.04 && inExtra.w < 0.11)
    {
        vec4 nearer = toClip * vec4(world + normalize(eye.xyz - world) * over, 1.0);
        gl_Position.z = nearer.z / nearer.w * gl_Position.w;
    }
}
