// Four kinds of noise that repeat without a seam: clouds, grain, large patches, cracks.

float random(ivec2 cell, int seed)
{
    uint h = uint(cell.x) * 374761393u + uint(cell.y) * 668265263u + uint(seed) * 2246822519u;
    h = (h ^ (h >> 13)) * 1274126177u;
    h = (h ^ (h >> 16)) * 2246822519u;
    return float((h ^ (h >> 15)) & 0xFFFFFFu) / 16777215.0;
}

ivec2 wrap(ivec2 cell, int period)
{
    return ivec2((cell.x % period + period) % period, (cell.y % period + period) % period);
}

float smoothNoise(vec2 p, int period, int seed)
{
    ivec2 cell = ivec2(floor(p));
    vec2 f = fract(p);
    f = f * f * (3.0 - 2.0 * f);
    return mix(mix(random(wrap(cell, period), seed), random(wrap(cell + ivec2(1, 0), period), seed), f.x),
        mix(random(wrap(cell + ivec2(0, 1), period), seed), random(wrap(cell + ivec2(1, 1), period), seed), f.x), f.y);
}

float clouds(vec2 p, int period, int octaves, int seed)
{
    float sum = 0.0, weight = 0.5, all = 0.0;
    for (int i = 0; i < octaves; i++)
    {
        sum += weight * smoothNoise(p * float(period), period, seed + i);
        all += weight;
        weight *= 0.55;
        period *= 2;
    }
    return sum / all;
}

float cracks(vec2 p)
{
    const int period = 6;
    vec2 place = p * float(period) + 0.9 * (vec2(clouds(p, 8, 3, 50), clouds(p, 8, 3, 60)) - 0.5);
    ivec2 cell = ivec2(floor(place));
    float nearest = 9.0, next = 9.0;
    for (int y = -1; y <= 1; y++)
        for (int x = -1; x <= 1; x++)
        {
            ivec2 c = cell + ivec2(x, y), r = wrap(c, period);
            float d = length(vec2(c) + vec2(random(r, 70), random(r, 71)) - place);
            next = min(next, max(nearest, d));
            nearest = min(nearest, d);
        }
    return 1.0 - (next - nearest) * 1.6;
}

#pass fill=yes
#fragment
void main()
{
    result = vec4((clouds(uv, 6, 5, 1) - 0.5) * 1.5 + 0.5, clouds(uv, 64, 3, 11), (clouds(uv, 4, 4, 21) - 0.5) * 1.6 + 0.5, cracks(uv));
}
