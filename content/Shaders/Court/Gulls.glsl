// Gulls that glide in wide circles, and now and then beat their wings. At rest they lie side by side, eight metres apart.
#include "Light"

#pass cull=none
#vertex
void main()
{
    float number = floor(inPoint.x / 8.0 + 0.5), time = eye.w + number * 7.3;
    vec3 point = inPoint - vec3(number * 8.0, 0.0, 0.0);
    float beat = sin(time * 8.0) * smoothstep(0.3, 0.7, sin(time * 0.45)) * 0.45 + 0.12;
    point.y += beat * abs(point.x) - 0.25 * point.x;

    float turn = time * (0.16 + 0.02 * number), radius = 8.0 + 2.0 * number;
    mat2 course = mat2(cos(turn), -sin(turn), sin(turn), cos(turn));
    vec4 x, y, z;
    findPlace(x, y, z);
    world = vec3(x.w, y.w + number * 0.7 + sin(time * 0.3), z.w);
    world.xz += course * (point.xz + vec2(-radius, 0.0));
    world.y += point.y;
    normal = vec3(0.0, 1.0, 0.0);
    tint = inColor;
    gl_Position = toClip * vec4(world, 1.0);
}

#fragment
void main()
{
    result = vec4(haze(tint.rgb * sunColor.rgb), 1.0);
}
