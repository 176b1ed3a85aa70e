// What lies on the ground of the roof, without light. Metres: x from the long axis, y from the base line.
#include "Court/GroundPaint"

// All paints are of middle brightness and none is orange: shirts and ball are stronger, shorts and hair darker.
const vec3 mauve = vec3(0.42, 0.28, 0.465), lilac = vec3(0.48, 0.335, 0.54), rose = vec3(0.50, 0.27, 0.43), teal = vec3(0.145, 0.425, 0.455), lake = vec3(0.175, 0.475, 0.495);
const vec3 darkConcrete = vec3(0.35, 0.315, 0.35), paleConcrete = vec3(0.41, 0.365, 0.395), linePaint = vec3(0.92, 0.90, 0.84);

// Slabs of concrete.
vec3 bareGround(vec2 p)
{
    vec2 joint = abs(fract(p / 2.4) - 0.5) * 2.4, width = fwidth(p);
    float line = max(smoothstep(1.185 - width.x, 1.19, joint.x), smoothstep(1.185 - width.y, 1.19, joint.y));
    return mix(darkConcrete, paleConcrete, texture(_Noise, p * 0.045).r) * (1.0 - 0.2 * line);
}

// Four panels, two of each colour, and a tail.
void addKite(inout vec3 paint, vec2 fromMiddle, vec3 one, vec3 other)
{
    float away = abs(fromMiddle.x) / 1.15 + abs(fromMiddle.y) / (fromMiddle.y > 0.0 ? 1.9 : 1.25) - 1.0, pixel = fwidth(away) * 0.7;
    paint = mix(paint, fromMiddle.x * fromMiddle.y > 0.0 ? one : other, inside(away, pixel));
    float fromTail = abs(fromMiddle.x - 0.14 * sin((fromMiddle.y - 1.9) * 5.0));
    paint = mix(paint, one, inside(max(fromTail - 0.05, abs(fromMiddle.y - 2.5) - 0.62), pixel));
}

// The colour, and how rough the place is.
vec4 ground(vec2 p)
{
    Surface surface = surfaceAt(p);
    float pixel = surface.pixel;
    Lines lines = linesAt(p);

    float beyond = outside(lines.arc, pixel), fromCorner = length(vec2(abs(p.x) - 7.5, p.y - 14.0));
    vec3 paint = mix(mauve, teal, beyond);
    // A sun rises in each far corner.
    paint = mix(paint, lake, inside(fromCorner - 5.2, pixel) * beyond);
    paint = mix(paint, rose, inside(fromCorner - 3.2, pixel) * beyond);
    addKite(paint, p - vec2(0.0, 10.1), lake, mix(teal, lake, 0.3));
    addKite(paint, vec2(abs(p.x) - 4.45, p.y - 2.5) / vec2(0.9, 1.15), lilac, mix(mauve, lilac, 0.4));
    paint = mix(paint, teal, inside(lines.lane, pixel));
    paint = mix(paint, rose, inside(lines.throwCircle, pixel) * outside(lines.lane, pixel));
    paint = mix(paint, mauve, inside(lines.middleCircle, pixel));

    vec3 color = painted(bareGround(p) * (1.0 + 0.12 * surface.grain), paint, surface, lines, 0.97 * smoothstep(0.16, 0.22, surface.wear), 0.776);
    color = mix(color, linePaint, onLine(lines, pixel) * smoothstep(0.15, 0.24, surface.wear) * 0.96);
    return vec4(color, surface.fine.g);
}
