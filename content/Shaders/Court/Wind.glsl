// The vertex stage of cloth: gusts carry it sideways, ripples run over it.
void main()
{
    place();
    float loose = inExtra.y, phase = inExtra.z;
    float along = dot(world, vec3(1.7, 0.9, 1.7)) - eye.w * 2.4 + phase;
    world += loose * (normal * 0.6 * sin(along) + vec3(sin(eye.w * 0.7 + phase), 0.3 * sin(eye.w * 1.1 + phase * 2.0), sin(eye.w * 0.6 + phase)) * 0.5);
    vec3 across = vec3(normal.z, 0.0, -normal.x);
    normal = normalize(normal - across * 1.1 * min(loose, 0.3) * cos(along) * dot(across, vec3(1.7, 0.9, 1.7)));
    gl_Position = toClip * vec4(world, 1.0);
}
