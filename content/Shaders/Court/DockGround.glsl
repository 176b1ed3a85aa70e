// What lies on the ground of Dock 9, without light. Metres: x from the long axis, y from the base line.
#include "Court/GroundPaint"

// All paints are of middle brightness and none is orange: shirts and ball are stronger, shorts and hair darker.
const vec3 innerPaint = vec3(0.115, 0.338, 0.400), outerPaint = vec3(0.430, 0.388, 0.388), lanePaint = vec3(0.418, 0.378, 0.374);
const vec3 darkConcrete = vec3(0.340, 0.316, 0.322), paleConcrete = vec3(0.400, 0.364, 0.362), linePaint = vec3(0.900, 0.900, 0.880);

// Slabs of three metres, each a little different, with joints between them; around the court puddles, with the morning sky in them.
vec3 bareGround(vec2 p)
{
    vec4 wide = texture(_Noise, p * 0.045);
    vec2 slab = p / 3.0 + vec2(0.5, 0.0), away = 0.5 - abs(fract(slab) - 0.5), pixel = fwidth(slab) + 0.002;
    vec3 color = mix(darkConcrete, paleConcrete, wide.r) * (0.95 + 0.1 * texture(_Noise, floor(slab) * 0.37 + 0.1).r);
    vec2 joint = (1.0 - smoothstep(vec2(0.006), 0.006 + pixel, away)) * min(vec2(1.0), 0.012 / pixel);
    color *= 1.0 - 0.35 * max(joint.x, joint.y);

    float puddle = wide.b + 0.12 * wide.r - 0.25 * (1.0 - smoothstep(0.9, 1.6, box(p, vec2(0.0, 7.0), vec2(7.5, 7.0))));
    color = mix(color, color * 0.78, smoothstep(0.675, 0.69, puddle));
    return mix(color, mix(vec3(0.36, 0.48, 0.56), vec3(0.56, 0.45, 0.42), smoothstep(0.40, 0.60, texture(_Noise, p * 0.02 + 0.4).r)), smoothstep(0.70, 0.71, puddle));
}

// How far a place is from the middle of the strokes of a nine that is two metres high.
float fromNine(vec2 p)
{
    float upper = abs(box(p, vec2(0.0, 0.45), vec2(0.3, 0.3)) - 0.25);
    float right = box(p, vec2(0.55, -0.1), vec2(0.0, 0.55)), foot = abs(box(p, vec2(0.0, -0.45), vec2(0.3, 0.3)) - 0.25);
    return min(min(upper, right), p.y < -0.6 || (p.x > 0.3 && p.y < 0.0) ? foot : 9.0);
}

// The colour, and how rough the place is.
vec4 ground(vec2 p)
{
    Surface surface = surfaceAt(p);
    float pixel = surface.pixel;
    Lines lines = linesAt(p);
    float inArc = inside(lines.arc, pixel);

    // Around the arc a band as on the edge of a quay, and the same paint around the court.
    float band = inside(abs(lines.arc - 0.72) - 0.3, pixel);
    // Beside the middle circle hatched areas, as where nothing may be put down.
    float bay = box(vec2(abs(p.x), p.y), vec2(5.7, 10.0), vec2(1.25, 1.15));
    float hatch = outside(abs(fract((abs(p.x) - p.y) / 1.1) - 0.5) * 1.1 - 0.3, pixel);
    band = max(band, 0.7 * max(hatch * inside(bay, pixel), inside(abs(bay) - 0.05, pixel)));
    vec3 paint = mix(mix(outerPaint, innerPaint, band), innerPaint, inArc);
    paint = mix(paint, lanePaint, inside(lines.lane, pixel));
    paint = mix(paint, innerPaint, inside(lines.throwCircle, pixel) * outside(lines.lane, pixel));
    paint = mix(paint, innerPaint, inside(lines.middleCircle, pixel));

    // The nine in the lane, upright for who comes to the basket.
    paint = mix(paint, lanePaint * 1.22, inside(fromNine(vec2(p.x, 3.85 - p.y)) - 0.13, pixel));

    vec3 color = painted(bareGround(p) * (1.0 + 0.12 * surface.grain), paint, surface, lines, 0.95 * smoothstep(0.22, 0.29, surface.wear), 0.665);
    color = mix(color, linePaint, onLine(lines, pixel) * smoothstep(0.18, 0.28, surface.wear) * 0.96);
    return vec4(cracksAndStains(color, p), surface.fine.g);
}
