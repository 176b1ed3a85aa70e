// Evening over the town, on a box around everything.
#queue 2500
uniform sampler2D _Noise = painted by Paint/Noise 512 x 512;

float random(float x)
{
    return fract(sin(x * 127.1) * 43758.5453);
}

#pass cull=none write=no
#vertex
void main()
{
    vec4 x, y, z;
    findPlace(x, y, z);
    vec4 point = vec4(inPoint, 1.0);
    world = eye.xyz + vec3(dot(x, point), dot(y, point), dot(z, point));
    gl_Position = (toClip * vec4(world, 1.0)).xyww;
}

#fragment
void main()
{
    vec3 way = normalize(world - eye.xyz);
    float up = way.y, pixel = fwidth(up);
    const vec3 top = vec3(0.30, 0.47, 0.80), middle = vec3(0.58, 0.72, 0.92), low = vec3(0.98, 0.86, 0.72), horizon = vec3(1.0, 0.76, 0.58);
    vec3 color = mix(horizon, low, smoothstep(-0.02, 0.10, up));
    color = mix(color, middle, smoothstep(0.06, 0.30, up));
    color = mix(color, top, smoothstep(0.25, 0.75, up));
    color += vec3(0.30, 0.17, 0.05) * pow(max(dot(way, normalize(vec3(sun.x, 0.1, sun.z))), 0.0), 5.0);

    vec2 place = way.xz / (max(up, 0.0) + 0.22);
    float cloud = texture(_Noise, place * 0.075 + 0.1).r * 0.65 + texture(_Noise, place * 0.19).r * 0.35;
    float above = texture(_Noise, place * 0.075 + 0.1 + vec2(0.012, -0.010)).r * 0.65 + texture(_Noise, place * 0.19 + vec2(0.02, -0.02)).r * 0.35;
    vec3 cloudColor = mix(vec3(0.90, 0.66, 0.74), vec3(1.0, 0.93, 0.84), smoothstep(-0.02, 0.05, cloud - above + 0.01));
    color = mix(color, cloudColor, smoothstep(0.545, 0.585, cloud) * smoothstep(0.02, 0.12, up) * 0.85);

    // Three rows of distant houses.
    if (up < 0.25)
    {
        float around = atan(way.x, way.z);
        for (int i = 0; i < 3; i++)
        {
            float k = float(i), width = mix(0.030, 0.055, k * 0.5), place = around / width + k * 7.3, house = floor(place), t = fract(place);
            float height = 0.085 - 0.018 * k + 0.075 * random(house + k * 31.0) * (1.0 - 0.25 * k);
            height += random(house * 1.7 + k) > 0.72 && abs(t - 0.5) < 0.05 ? 0.035 : 0.0;
            height += random(house * 2.3 + k) > 0.6 && abs(t - 0.5) < 0.28 ? 0.014 : 0.0;
            vec2 window = vec2(t * width / 0.0062, up / 0.0105);
            float lit = step(0.8, random(floor(window.x) * 3.1 + floor(window.y) * 17.7 + house)) * step(0.25, fract(window.x)) * step(0.35, fract(window.y));
            vec3 wall = mix(vec3(0.93, 0.76, 0.74), vec3(0.70, 0.62, 0.78), k * 0.5);
            wall = mix(wall, vec3(1.0, 0.86, 0.62), lit * 0.22 * smoothstep(0.0, 0.05, height - up));
            wall = mix(wall, horizon, smoothstep(0.14, -0.02, up) * 0.45);
            color = mix(color, wall, 1.0 - smoothstep(height - pixel, height + pixel, up));
        }
    }
    result = vec4(color, 1.0);
}
