// What lies on the ground of Dock 9, without light. Metres: x from the long axis, y from the base line.
#include "Court/GroundPaint"

uniform sampler2D _Name = painted by Paint/DockName 2048 x 256;

// All paints are of middle brightness and none is orange: shirts and ball are stronger, shorts and hair darker.
const vec3 sea = vec3(0.090, 0.332, 0.400), crest = vec3(0.126, 0.382, 0.442), deep = vec3(0.105, 0.225, 0.365),
    blue = vec3(0.205, 0.305, 0.460), chalk = vec3(0.515, 0.510, 0.515), wine = vec3(0.372, 0.228, 0.285), ochre = vec3(0.560, 0.500, 0.330);
const vec3 darkConcrete = vec3(0.275, 0.290, 0.340), paleConcrete = vec3(0.345, 0.355, 0.400), linePaint = vec3(0.900, 0.900, 0.880);
const vec3 puddleEdge = vec3(0.72), skyAbove = vec3(0.40, 0.49, 0.62), clouds = vec3(0.50, 0.53, 0.63), rail = vec3(0.62, 0.60, 0.62);

// 1 on every other stripe. Wide: metres from one to the next.
float stripes(float along, float wide, float pixel)
{
    return outside(abs(fract(along / wide) - 0.5) * wide - 0.25 * wide, pixel);
}

// Slabs of three metres, each a little different, with joints between them; puddles with the morning sky in them; the rails of the crane.
vec3 bareGround(vec2 p)
{
    vec4 wide = texture(_Noise, p * 0.045);
    vec2 slab = p / 3.0 + vec2(0.5, 0.0), away = 0.5 - abs(fract(slab) - 0.5), pixel = fwidth(slab) + 0.002;
    vec3 color = mix(darkConcrete, paleConcrete, wide.r) * (0.9 + 0.2 * texture(_Noise, floor(slab) * 0.37 + 0.1).r);
    vec2 joint = (1.0 - smoothstep(vec2(0.006), 0.006 + pixel, away)) * min(vec2(1.0), 0.012 / pixel);
    color *= 1.0 - 0.35 * max(joint.x, joint.y);

    // A gutter under bars, before the barriers.
    float height = fwidth(p.y) * 0.7 + 0.001;
    color *= 1.0 - inside(abs(p.y + 2.0) - 0.11, height) * (0.3 + 0.3 * stripes(p.x, 0.09, length(fwidth(p)) * 0.7));

    // None around the court, where they would shine behind players.
    float puddle = texture(_Noise, p * vec2(0.10, 0.13) + 0.35).b + 0.1 * wide.r - 0.4 * (1.0 - smoothstep(0.6, 1.5, box(p, vec2(0.0, 5.5), vec2(7.5, 8.5))));
    color *= mix(vec3(1.0), puddleEdge, smoothstep(0.72, 0.74, puddle));
    color = mix(color, mix(skyAbove, clouds, smoothstep(0.42, 0.56, texture(_Noise, p * 0.03 + 0.4).r)), smoothstep(0.765, 0.775, puddle));

    // Nothing may be put down beside the edge of the quay.
    float width = fwidth(p.x) * 0.7 + 0.001;
    color = mix(color, ochre, 0.8 * inside(abs(p.x - 10.62) - 0.42, width) * stripes(p.x + p.y, 1.2, width) * smoothstep(0.25, 0.32, wide.g));

    float fromRail = abs(abs(p.x) - 8.75);
    color *= 1.0 - 0.45 * inside(fromRail - 0.13, width) - 0.2 * inside(fromRail - 0.05, width);
    return mix(color, rail, inside(fromRail - 0.022, width));
}

// Waves that lie over each other like scales; 1 on their crests.
float waves(vec2 p, float pixel)
{
    const float size = 1.25;
    p /= size;
    pixel *= 2.0 / size;
    float first = ceil(p.y * 2.0), crests = 0.0;
    // From the farthest of the rows that reach this place to the nearest.
    for (float row = first; row > first - 3.0; row -= 1.0)
    {
        float aside = mod(row, 2.0), away = length(p - vec2(floor((p.x + aside) * 0.5) * 2.0 + 1.0 - aside, row * 0.5 - 1.0));
        crests = mix(crests, stripes(away, 0.4, pixel), inside(away - 1.0, pixel));
    }
    return crests;
}

// A hatched band around an area, as on the edge of a quay. Along: metres along it.
void addBand(inout vec3 paint, float away, float along, float pixel)
{
    paint = mix(paint, mix(deep, sea, stripes(abs(along) - away, 0.9, pixel)), inside(abs(away - 0.72) - 0.3, pixel));
}

// 1 on a part of the court's name, which is eight times as wide as high. Part: the middle of it, in heights.
float named(vec2 fromMiddle, float height, float part)
{
    vec2 place = fromMiddle / height;
    return texture(_Name, vec2((part + place.x) / 8.0, 0.5 + place.y)).r * step(max(abs(place.x), abs(place.y)), 0.5);
}

// The colour, and how rough the place is.
vec4 ground(vec2 p)
{
    const float nine = 6.23, chinese = 7.425;
    Surface surface = surfaceAt(p);
    float pixel = surface.pixel;
    Lines lines = linesAt(p);

    // Two bays with signs, upright for who comes to the basket, like the nine in the lane.
    vec2 inBay = vec2(p.x - 6.35 * sign(p.x), 7.95 - p.y);
    float corners = inside(abs(box(inBay, vec2(0.0), vec2(0.98, 0.94))) - 0.035, pixel) * outside(0.55 - min(abs(inBay.x), abs(inBay.y)), pixel);
    vec3 paint = mix(mix(blue, ochre, corners), chalk, named(inBay, 1.5, p.x < 0.0 ? nine : chinese));

    // The sea lies inside the arc and around the middle circle.
    float fromMiddle = lines.middleCircle - 1.3;
    addBand(paint, lines.arc, atan(p.x, p.y - _Ring) * 7.0, pixel);
    addBand(paint, fromMiddle, atan(p.x, 14.0 - p.y) * 3.8, pixel);
    paint = mix(paint, mix(sea, crest, waves(p, pixel)), inside(min(lines.arc, fromMiddle), pixel));
    paint = mix(paint, deep, inside(min(lines.throwCircle, lines.middleCircle), pixel));
    paint = mix(paint, wine * (1.0 + 0.25 * named(vec2(p.x, 3.85 - p.y), 2.3, nine)), inside(lines.lane, pixel));

    vec3 color = painted(bareGround(p) * (1.0 + 0.12 * surface.grain), paint, surface, lines, 0.95 * smoothstep(0.22, 0.29, surface.wear), 0.665);
    color = mix(color, linePaint, onLine(lines, pixel) * smoothstep(0.18, 0.28, surface.wear) * 0.96);

    // A fork lift turned here.
    float tyres = inside(abs(abs(length(p - vec2(-6.5, 17.5)) - 9.6) - 0.42) - 0.09, pixel + 0.03) * outside(lines.arc - 0.2, pixel);
    color *= 1.0 - 0.16 * tyres * smoothstep(0.35, 0.6, surface.fine.r + surface.wide.g - 0.35);
    return vec4(cracksAndStains(color, p), surface.fine.g);
}
