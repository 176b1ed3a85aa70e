// The sky over the town, on a box around everything: an evening, unless the material says otherwise.
#queue 2500
uniform vec4 _Top = 0.30, 0.47, 0.80;
uniform vec4 _Middle = 0.58, 0.72, 0.92;
uniform vec4 _Low = 0.98, 0.86, 0.72;
uniform vec4 _Horizon = 1.0, 0.76, 0.58;
uniform vec4 _Glow = 0.30, 0.17, 0.05;              // around the sun
uniform vec4 _Cloud = 1.0, 0.93, 0.84;
uniform vec4 _CloudShade = 0.90, 0.66, 0.74;
uniform vec4 _FarTown = 0.93, 0.76, 0.74;
uniform vec4 _NearTown = 0.70, 0.62, 0.78;
uniform vec4 _Windows = 1.0, 0.86, 0.62, 0.22;      // a: how bright
uniform float _Awake = 0.2;                         // share of lit windows
uniform float _Stars = 0;                           // with them comes a moon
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
// Few and large stars, and a full moon above the houses on the left.
vec3 night(vec3 color, vec3 way)
{
    vec2 place = vec2(atan(way.x, way.z), asin(way.y)) / 0.045;
    vec2 cell = floor(place);
    float which = random(cell.x * 3.7 + cell.y * 57.3);
    float away = length(fract(place) - 0.25 - 0.5 * vec2(random(which * 91.0), random(which * 47.0)));
    float twinkle = 0.75 + 0.25 * sin(eye.w * (0.6 + which) + which * 50.0);
    color += _Stars * vec3(0.80, 0.84, 1.0) * step(0.72, which) * (1.0 - smoothstep(0.03, 0.05 + 0.06 * fract(which * 13.0), away)) * twinkle * smoothstep(0.12, 0.35, way.y);
    float fromMoon = distance(way, normalize(vec3(-0.52, 0.42, 1.0)));
    color = mix(color, vec3(0.98, 0.94, 0.82), 1.0 - smoothstep(0.055, 0.057, fromMoon));
    return color + vec3(0.30, 0.32, 0.42) * exp(-fromMoon * 9.0) * _Stars;
}

void main()
{
    vec3 way = normalize(world - eye.xyz);
    float up = way.y, pixel = fwidth(up);
    vec3 color = mix(_Horizon.rgb, _Low.rgb, smoothstep(-0.02, 0.10, up));
    color = mix(color, _Middle.rgb, smoothstep(0.06, 0.30, up));
    color = mix(color, _Top.rgb, smoothstep(0.25, 0.75, up));
    if (_Stars > 0.0)
        color = night(color, way);
    color += _Glow.rgb * pow(max(dot(way, normalize(vec3(sun.x, 0.1, sun.z))), 0.0), 5.0);

    vec2 place = way.xz / (max(up, 0.0) + 0.22);
    float cloud = texture(_Noise, place * 0.075 + 0.1).r * 0.65 + texture(_Noise, place * 0.19).r * 0.35;
    float above = texture(_Noise, place * 0.075 + 0.1 + vec2(0.012, -0.010)).r * 0.65 + texture(_Noise, place * 0.19 + vec2(0.02, -0.02)).r * 0.35;
    vec3 cloudColor = mix(_CloudShade.rgb, _Cloud.rgb, smoothstep(-0.02, 0.05, cloud - above + 0.01));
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
            float lit = step(1.0 - _Awake, random(floor(window.x) * 3.1 + floor(window.y) * 17.7 + house)) * step(0.25, fract(window.x)) * step(0.35, fract(window.y));
            vec3 wall = mix(_FarTown.rgb, _NearTown.rgb, k * 0.5);
            wall = mix(wall, _Windows.rgb, lit * _Windows.a * smoothstep(0.0, 0.05, height - up));
            wall = mix(wall, _Horizon.rgb, smoothstep(0.14, -0.02, up) * 0.45);
            color = mix(color, wall, 1.0 - smoothstep(height - pixel, height + pixel, up));
        }
    }
    result = vec4(color, 1.0);
}
