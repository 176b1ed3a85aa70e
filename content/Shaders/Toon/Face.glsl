// Moves the brows and lids of a painted face, and draws another mouth over its own. Metres on the face: x to its left, y upwards.
uniform vec4 _Head = 0, 0, 1, 1; // where the head's picture lies on the texture
uniform vec4 _Mouth = 0, 0, 0, 0; // half its width, its opening, how far its corners go up, and how much of the opening teeth fill; 0 for his own mouth
uniform vec4 _Brows = 0, 0, 0, 0; // how far they go up in the middle and outside, how far the lids close, and which corner of the mouth goes up alone

#define PICTURE vec2(0.2, 0.36)
#define MOUTH 1.7115

bool hasLook()
{
    return _Mouth.x > 0.0 && rest.z > 0.0;
}

vec3 paintOnFace(vec2 place)
{
    return paintAt(_Head.xy + _Head.zw * (vec2(place.x, place.y - 1.6) / PICTURE + vec2(0.5, 0.0)));
}

// The lids close towards the middle of the eye. What lies above them moves with the brows.
vec2 unmoved(vec2 place)
{
    float side = abs(place.x);
    float eye = 1.7905 + 0.15 * (side - 0.0385);
    float away = place.y - eye, lids = 0.0185;
    if (abs(away) < lids)
        return vec2(place.x, eye + clamp(away / (1.0 - _Brows.z), -lids, lids));
    float lift = mix(_Brows.x, _Brows.y, smoothstep(0.012, 0.055, side)) * (1.0 - smoothstep(1.835, 1.85, place.y));
    return vec2(place.x, away > 0.0 ? max(eye + lids, place.y - lift) : place.y);
}

vec3 face()
{
    vec2 place = ((uv - _Head.xy) / _Head.zw - vec2(0.5, 0.0)) * PICTURE + vec2(0.0, 1.6);
    float pixel = fwidth(place.y) * 0.7 + 1e-5, side = abs(place.x);
    vec3 skin = paintOnFace(vec2(0.047, 1.737));
    vec3 line = skin * vec3(0.24, 0.12, 0.12);
    vec3 color = paintOnFace(unmoved(place));

    // The skin covers his own mouth.
    float own = max(max(side - 0.036, 1.6985 - place.y), place.y - mix(1.7245, 1.727, smoothstep(0.018, 0.026, side)));
    color = mix(skin, color, smoothstep(-0.001, 0.001, own));

    float along = side / _Mouth.x, bent = along * along;
    float corners = _Mouth.z * (1.0 + _Brows.w * sign(place.x) * min(along * 2.0, 1.0));
    float middle = MOUTH + corners * (bent - 0.35);
    float open = _Mouth.y * (1.0 - pow(min(along, 1.0), mix(2.2, 5.0, _Mouth.w)));
    float upper = place.y - middle - 0.4 * open, lower = middle - 0.6 * open - place.y;
    float mouth = max(max(upper, lower), side - _Mouth.x);
    color = mix(line, color, smoothstep(-pixel, pixel, mouth - 0.0016));
    vec3 inside = mix(vec3(0.80, 0.33, 0.32), vec3(0.36, 0.09, 0.11), smoothstep(-pixel, pixel, lower + 0.30 * _Mouth.y - 4.0 * place.x * place.x));
    vec3 teeth = vec3(0.97, 0.96, 0.95);
    // Clenched ones meet in a line.
    if (_Mouth.w >= 1.0)
        teeth = mix(teeth * vec3(0.55, 0.45, 0.5), teeth, smoothstep(0.0002, 0.0002 + 2.0 * pixel, abs(place.y - middle + 0.1 * open)));
    inside = mix(teeth, inside, smoothstep(-pixel, pixel, -upper - _Mouth.w * _Mouth.y));
    return mix(inside, color, smoothstep(-pixel, pixel, mouth));
}
