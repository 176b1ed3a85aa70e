// What lies on the ground of the roof, without light. Metres: x from the long axis, y from the base line.
uniform sampler2D _Noise = painted by Paint/Noise 512 x 512;

// All paints are of middle brightness and none is orange: shirts and ball are stronger, shorts and hair darker.
const vec3 mauve = vec3(0.42, 0.28, 0.465), rose = vec3(0.55, 0.33, 0.48), teal = vec3(0.17, 0.49, 0.48), lake = vec3(0.20, 0.54, 0.52);
const vec3 darkConcrete = vec3(0.35, 0.315, 0.35), paleConcrete = vec3(0.41, 0.365, 0.395), linePaint = vec3(0.92, 0.90, 0.84);

#include "Court/Lines"

// Slabs of concrete.
vec3 bareGround(vec2 p)
{
    vec2 joint = abs(fract(p / 2.4) - 0.5) * 2.4, width = fwidth(p);
    float line = max(smoothstep(1.185 - width.x, 1.19, joint.x), smoothstep(1.185 - width.y, 1.19, joint.y));
    return mix(darkConcrete, paleConcrete, texture(_Noise, p * 0.045).r) * (1.0 - 0.2 * line);
}

// Four panels, two of each colour.
void addKite(inout vec3 paint, vec2 fromMiddle, vec3 one, vec3 other)
{
    float away = abs(fromMiddle.x) / 1.15 + abs(fromMiddle.y) / (fromMiddle.y > 0.0 ? 1.9 : 1.25) - 1.0, pixel = fwidth(away) * 0.7;
    paint = mix(paint, fromMiddle.x * fromMiddle.y > 0.0 ? one : other, 1.0 - smoothstep(-pixel, pixel, away));
}

// The colour, and how rough the place is.
vec4 ground(vec2 p)
{
    vec4 wide = texture(_Noise, p * 0.045), middle = texture(_Noise, p * 0.23 + 0.3), fine = texture(_Noise, p * 1.1);
    float pixel = length(fwidth(p)) * 0.55 + 0.0005, grain = fine.g - 0.5;
    Lines lines = linesAt(p);

    float outside = smoothstep(-pixel, pixel, lines.arc), fromCorner = length(vec2(abs(p.x) - 7.5, p.y - 14.0));
    vec3 paint = mix(mauve, teal, outside);
    // A sun rises in each far corner.
    paint = mix(paint, lake, (1.0 - smoothstep(-pixel, pixel, fromCorner - 5.2)) * outside);
    paint = mix(paint, rose, (1.0 - smoothstep(-pixel, pixel, fromCorner - 3.2)) * outside);
    addKite(paint, p - vec2(0.0, 10.1), lake, mix(teal, lake, 0.3));
    addKite(paint, mat2(0.94, 0.34, -0.34, 0.94) * vec2(abs(p.x) - 4.35, p.y - 3.3), mix(mauve, rose, 0.75), mix(mauve, rose, 0.35));
    paint = mix(paint, teal, 1.0 - smoothstep(-pixel, pixel, lines.lane));
    paint = mix(paint, rose, (1.0 - smoothstep(-pixel, pixel, lines.throwCircle)) * smoothstep(-pixel, pixel, lines.lane));
    paint = mix(paint, mauve, 1.0 - smoothstep(-pixel, pixel, lines.middleCircle));

    float wear = middle.r * 0.62 + wide.g * 0.38 + grain * 0.16;
    float painted = (1.0 - smoothstep(-pixel, pixel, lines.court - 0.9)) * smoothstep(0.16, 0.22, wear);
    vec3 color = mix(bareGround(p) * (1.0 + 0.12 * grain), paint * (0.955 + 0.09 * wide.r + 0.05 * grain), max(painted, 0.8 * step(lines.court, 0.9)) * 0.97);
    color = mix(color, linePaint, onLine(lines, pixel) * smoothstep(0.17, 0.26, wear + 0.02) * 0.96);
    return vec4(color, fine.g);
}
