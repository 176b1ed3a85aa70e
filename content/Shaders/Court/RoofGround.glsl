// What lies on the ground of the roof, without light. Metres: x from the long axis, y from the base line.
#include "Court/GroundPaint"

// All paints are of middle brightness and none is orange: shirts and ball are stronger, shorts and hair darker.
const vec3 mauve = vec3(0.42, 0.28, 0.465), lilac = vec3(0.48, 0.335, 0.54), rose = vec3(0.475, 0.25, 0.445), teal = vec3(0.145, 0.425, 0.455), deepTeal = vec3(0.128, 0.382, 0.428),
    plum = vec3(0.36, 0.235, 0.42);
const vec3 darkConcrete = vec3(0.35, 0.315, 0.35), paleConcrete = vec3(0.41, 0.365, 0.395), linePaint = vec3(0.92, 0.90, 0.84);

// Slabs of concrete.
vec3 bareGround(vec2 p)
{
    vec2 joint = abs(fract(p / 2.4) - 0.5) * 2.4, width = fwidth(p);
    float line = max(smoothstep(1.185 - width.x, 1.19, joint.x), smoothstep(1.185 - width.y, 1.19, joint.y));
    return mix(darkConcrete, paleConcrete, texture(_Noise, p * 0.045).r) * (1.0 - 0.2 * line);
}

// Four panels, two of each colour, and a tail with bows. Its top is at the far end, seen from the half-way line.
void addKite(inout vec3 paint, vec2 fromMiddle, vec3 one, vec3 other)
{
    float away = abs(fromMiddle.x) / 1.15 + abs(fromMiddle.y) / (fromMiddle.y > 0.0 ? 1.9 : 1.25) - 1.0, pixel = fwidth(away) * 0.7;
    paint = mix(paint, fromMiddle.x * fromMiddle.y > 0.0 ? one : other, inside(away, pixel));
    vec2 fromTail = vec2(fromMiddle.x - 0.14 * sin((fromMiddle.y - 1.9) * 5.0), fromMiddle.y - 2.8);
    float bow = max(abs(abs(fromTail.y) - 0.35) - abs(fromTail.x) * 0.6, abs(fromTail.x) - 0.26);
    paint = mix(paint, one, inside(min(max(abs(fromTail.x) - 0.04, abs(fromTail.y) - 0.92), bow), pixel));
}

// They hang from a string around an area. Along: how many of them along it.
void addPennants(inout vec3 paint, float away, float along, float pixel)
{
    float fromString = away - 0.3, reach = 0.62 * (1.0 - abs(fract(along) * 2.0 - 1.0));
    paint = mix(paint, mod(floor(along), 2.0) == 0.0 ? rose : plum, inside(max(-fromString, fromString - reach), pixel));
}

// A row of feathers around the ring, as on the wings of the great kite, each with a dark edge and a round tip.
void addFeathers(inout vec3 paint, vec2 fromRing, float count, float reach, float pixel)
{
    float wide = 3.14159 * reach / count, across = abs(fract(atan(fromRing.x, fromRing.y) * count / 6.28318 + 0.5) * 2.0 - 1.0);
    float beyond = length(fromRing) - reach - wide * sqrt(1.0 - across * across);
    paint = mix(paint, mix(mauve, plum, inside(min((1.0 - across) * wide, -beyond) - 0.04, pixel)), inside(beyond, pixel));
}

// The colour, and how rough the place is.
vec4 ground(vec2 p)
{
    Surface surface = surfaceAt(p);
    float pixel = surface.pixel;
    Lines lines = linesAt(p);

    // The sky, with stripes of wind and a kite at each side.
    vec2 fromRing = p - vec2(0.0, _Ring);
    float wind = abs(fract(min(lines.arc, lines.middleCircle) / 1.3 + 0.1) - 0.5) * 1.3 - 0.33;
    vec3 sky = mix(teal, deepTeal, outside(wind, pixel));
    addKite(sky, vec2(abs(p.x) - 6.1, p.y - 8.0) / 0.78, lilac, mauve);
    addPennants(sky, lines.arc, atan(fromRing.x, fromRing.y) * 7.6, pixel);
    addPennants(sky, lines.middleCircle, atan(p.x, 14.0 - p.y) * 2.55, pixel);

    vec3 wings = plum;
    addFeathers(wings, fromRing, 36.0, 5.8, pixel);
    addFeathers(wings, fromRing, 28.0, 4.1, pixel);

    vec3 paint = mix(wings, sky, outside(lines.arc, pixel));
    paint = mix(paint, teal, inside(lines.lane, pixel));
    paint = mix(paint, rose, inside(lines.throwCircle, pixel) * outside(lines.lane, pixel));
    paint = mix(paint, mauve, inside(lines.middleCircle, pixel));

    vec3 color = painted(bareGround(p) * (1.0 + 0.12 * surface.grain), paint, surface, lines, 0.97 * smoothstep(0.16, 0.22, surface.wear), 0.776);
    color = mix(color, linePaint, onLine(lines, pixel) * smoothstep(0.15, 0.24, surface.wear) * 0.96);
    return vec4(color, surface.fine.g);
}
