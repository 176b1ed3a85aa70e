// Lightning from top to bottom; in each picture of the sheet it has found another way.
#queue 3000

#pass blend=alpha cull=none write=no
#fragment
const float pictures = 6.0;

float random(float n)
{
    return fract(sin(n * 12.9898) * 43758.5453) * 2.0 - 1.0;
}

// Straight from corner to corner.
float way(float y, float corners, float seed)
{
    float at = y * corners;
    return mix(random(floor(at) + seed), random(floor(at) + 1.0 + seed), fract(at));
}

void main()
{
    float picture = floor(uv.x * pictures);
    vec2 place = vec2(fract(uv.x * pictures) * 2.0 - 1.0, uv.y);
    float ends = 1.0 - pow(abs(uv.y * 2.0 - 1.0), 4.0);
    float seed = picture * 17.0;
    float off = abs(place.x - (way(place.y, 7.0, seed) * 0.2 + way(place.y, 19.0, seed + 5.0) * 0.05) * ends);
    float width = max(0.028, fwidth(place.y) * 1.6) * ends;
    float core = 1.0 - smoothstep(width * 0.6, width, off);
    float glow = exp(-off / (width * 2.6)) * ends * (1.0 - smoothstep(0.5, 0.9, abs(place.x)));
    result = vec4(mix(tint.rgb, vec3(1.0, 1.0, 0.92), core), tint.a * max(core, glow * 0.75));
}
