// The vertex stage of a dressed body: the hem of a shirt lies over the shorts, however a thigh lifts them, and a pad over the bent joint.
#vertex
void main()
{
    place();
    int surface = int(inExtra.z + 0.5);
    // Cloth at the height of the hips, near an end: that of shorts is at the knees.
    bool isHem = surface == 3 && inPoint.y > 0.86 && inPoint.y < 1.04 && inExtra.w < 0.11;
    // The middle of a broad band, at an elbow or a knee.
    bool isPad = surface == 6 && inPoint.y > 0.42 && inPoint.y < 1.6 && inExtra.w > 0.02;
    if (isHem || isPad)
    {
        float over = isHem ? 0.05 : 0.035;  // metres towards the eye
        vec4 nearer = toClip * vec4(world + normalize(eye.xyz - world) * over, 1.0);
        gl_Position.z = nearer.z / nearer.w * gl_Position.w;
    }
}
