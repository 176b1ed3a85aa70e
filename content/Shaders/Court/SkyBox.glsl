// The vertex stage of a sky: a box that goes with the eye, behind all else.
void main()
{
    vec4 x, y, z;
    findPlace(x, y, z);
    vec4 point = vec4(inPoint, 1.0);
    world = eye.xyz + vec3(dot(x, point), dot(y, point), dot(z, point));
    gl_Position = (toClip * vec4(world, 1.0)).xyww;
}
