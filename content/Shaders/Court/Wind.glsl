// The vertex stage of cloth: gusts carry it by extra.x metres, and ripples of extra.y metres run over it; extra.z is its phase.
const vec3 ripples = vec3(1.7, 0.9, 1.7);

void main()
{
    place();
    float along = dot(world, ripples) - eye.w * 2.4 + extra.z;
    world += extra.x * vec3(sin(eye.w * 0.7 + extra.z), 0.5 * sin(eye.w * 1.1 + extra.z * 2.0), sin(eye.w * 0.6 + extra.z)) + normal * extra.y * sin(along);
    vec3 across = vec3(normal.z, 0.0, -normal.x);
    normal = normalize(normal - across * dot(across, ripples) * min(extra.y, 0.2) * 1.6 * cos(along));
    gl_Position = toClip * vec4(world, 1.0);
}
