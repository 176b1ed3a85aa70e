// Moves the brows and lids of a painted face, and draws another mouth over its own. Metres on the face: x to its left, y upwards.
uniform vec4 _Head = 0, 0, 1, 1; // where the head's picture lies on the texture
uniform vec4 _Mouth = 0, 0, 0, 0; // half its width, its opening, how far its corners go up, and how much of the opening teeth fill; 0 for his own mouth
uniform vec4 _Brows = 0, 0, 0, 0; // how far they go up in the middle and outside, and how far the lids close
uniform float _Joy = 0;           // how far brows, eyes and cheeks laugh with the mouth; below 0 only the brows are others than his own

#define PICTURE vec2(0.22, 0.38)
#define LOWEST 1.62
#define EYE vec2(0.0425, 1.7870)
#define MOUTH 1.7120
#define WITHOUT_MOUTH 0.2565 // how much higher what surrounds the mouth lies once more

bool hasLook()
{
    return _Mouth.x > 0.0 && rest.z > 0.0;
}

vec3 paintOnFace(vec2 place)
{
    return paintAt(_Head.xy + _Head.zw * (vec2(place.x, place.y - LOWEST) / PICTURE + vec2(0.5, 0.0)));
}

// The lids close towards the middle of the eye. What lies above them moves with the brows.
vec2 unmoved(vec2 place)
{
    float side = abs(place.x);
    // The lashes end higher above the middle of an eye than at its corners, where brows come down.
    float across = (side - EYE.x) / 0.0300;
    float upper = 0.0345 - 0.0125 * min(across * across, 1.2), lower = -0.0205;
    float eye = EYE.y + 0.15 * (side - EYE.x), away = place.y - eye;
    if (away > lower && away < upper)
        return vec2(place.x, eye + clamp(away / (1.0 - _Brows.z), lower, upper));
    float lift = mix(_Brows.x, _Brows.y, smoothstep(0.012, 0.055, side));
    lift *= 1.0 - smoothstep(1.856, 1.870, place.y);
    return vec2(place.x, away > 0.0 ? max(eye + upper, place.y - lift) : place.y);
}

float fromLine(vec2 place, vec2 start, vec2 end)
{
    vec2 way = end - start;
    return length(place - start - way * clamp(dot(place - start, way) / dot(way, way), 0.0, 1.0));
}

// Brows in a round arch, whatever their own shape, as dark and as thick as his own.
vec3 archBrows(vec3 color, vec2 place, vec3 skin, float pixel)
{
    float side = abs(place.x), along = (side - 0.0435) / 0.0300, bend = along * along;
    float lowest = mix(1.8090, 1.8205, smoothstep(0.014, 0.038, side));
    color = mix(color, skin, smoothstep(0.0, 0.0015, place.y - lowest) * (1.0 - smoothstep(1.852, 1.862, place.y)) * (1.0 - smoothstep(0.076, 0.081, side)));
    if (bend >= 1.0)
        return color;
    vec3 brow = paintOnFace(vec2(0.0475, 1.8355));
    vec3 edges = 0.5 * (paintOnFace(vec2(0.0475, 1.8402)) + paintOnFace(vec2(0.0475, 1.8422)));
    float bushy = clamp(distance(edges, skin) / (distance(brow, skin) + 0.001), 0.0, 1.0);
    float thick = mix(0.0036, 0.0076, bushy) * (0.9 - 0.35 * along) * sqrt(1.0 - bend * bend * bend);
    float arch = 1.8380 + mix(_Brows.x, _Brows.y, along * 0.5 + 0.5) - 0.0085 * bend;
    return mix(brow, color, smoothstep(-pixel, pixel, abs(place.y - arch) - thick));
}

// The cheeks push the lower lids up, and fold beside the mouth.
vec3 liftCheeks(vec3 color, vec2 place, vec3 skin, vec3 line, float pixel)
{
    float side = abs(place.x), across = abs(side - EYE.x) / 0.0310;
    float up = place.y - EYE.y - 0.15 * (side - EYE.x);
    float lid = -0.0150 * (1.0 - pow(min(across, 1.0), 2.2)) * (1.0 - 0.45 * _Joy);
    vec3 fold = skin * vec3(0.66, 0.44, 0.42);
    if (across < 1.0)
    {
        color = mix(color, skin, smoothstep(-pixel, pixel, lid - up) * smoothstep(-0.0215, -0.0195, up));
        color = mix(color, line, (1.0 - smoothstep(0.0007, 0.0007 + 2.0 * pixel, abs(up - lid))) * min(0.85, 0.0013 / (0.0007 + pixel)));
        color = mix(color, fold, (1.0 - smoothstep(0.0004, 0.0022, abs(up - lid + 0.0072))) * 0.3 * (1.0 - across * across));
    }
    color *= mix(vec3(1.0), vec3(1.02, 0.80, 0.76), _Joy * (1.0 - smoothstep(0.004, 0.021, length(vec2(side, place.y) - vec2(0.056, 1.752)))));
    float beside = fromLine(vec2(side, place.y), vec2(0.0290, 1.7395), vec2(_Mouth.x + 0.0060, MOUTH + 0.012));
    return mix(color, fold, (1.0 - smoothstep(0.0005, 0.0030, beside)) * 0.4);
}

vec3 face()
{
    vec2 place = ((uv - _Head.xy) / _Head.zw - vec2(0.5, 0.0)) * PICTURE + vec2(0.0, LOWEST);
    float pixel = fwidth(place.y) * 0.7 + 1e-5, side = abs(place.x);
    vec3 skin = paintOnFace(vec2(0.0, 1.856));
    vec3 line = skin * vec3(0.24, 0.12, 0.12);
    vec3 color = paintOnFace(unmoved(place));

    if (side < 0.040 && abs(place.y - 1.7160) < 0.0245)
        color = paintOnFace(place + vec2(0.0, WITHOUT_MOUTH));
    if (_Joy != 0.0)
        color = archBrows(color, place, skin, pixel);
    if (_Joy > 0.0)
        color = liftCheeks(color, place, skin, line, pixel);

    float along = side / _Mouth.x, bent = along * along;
    float middle = MOUTH + _Mouth.z * (bent - 0.35);
    float open = _Mouth.y * (1.0 - pow(min(along, 1.0), mix(2.2, 5.0, _Mouth.w)));
    float upper = place.y - middle - 0.4 * open, lower = middle - 0.6 * open - place.y;
    float mouth = max(max(upper, lower), side - _Mouth.x);
    color = mix(line, color, smoothstep(-pixel, pixel, mouth - 0.0022));
    vec3 inside = mix(vec3(0.80, 0.33, 0.32), vec3(0.36, 0.09, 0.11), smoothstep(-pixel, pixel, lower + 0.30 * _Mouth.y - 4.0 * place.x * place.x));
    vec3 teeth = vec3(0.97, 0.96, 0.95);
    // Clenched ones meet in a line.
    if (_Mouth.w >= 1.0)
        teeth = mix(teeth * vec3(0.55, 0.45, 0.5), teeth, smoothstep(0.0002, 0.0002 + 2.0 * pixel, abs(place.y - middle + 0.1 * open)));
    inside = mix(teeth, inside, smoothstep(-pixel, pixel, -upper - _Mouth.w * _Mouth.y));
    return mix(inside, color, smoothstep(-pixel, pixel, mouth));
}
