// The lines of every court, from distances in metres: x from the long axis, y from the base line.
#include "Court/Arc"

// 1 outside of a shape, from the distance to its edge. Pixel: half the width of one.
float outside(float away, float pixel)
{
    return smoothstep(-pixel, pixel, away);
}

float inside(float away, float pixel)
{
    return 1.0 - outside(away, pixel);
}

float box(vec2 p, vec2 middle, vec2 reach)
{
    vec2 away = abs(p - middle) - reach;
    return length(max(away, 0.0)) + min(max(away.x, away.y), 0.0);
}

// How far a place is outside of each area; negative inside. Ring: from the point below it.
struct Lines
{
    float court, arc, lane, throwCircle, middleCircle, ring, nearest;
};

Lines linesAt(vec2 p)
{
    Lines lines;
    lines.arc = beyondArc(p);
    lines.lane = box(p, vec2(0.0, 2.9), vec2(2.45, 2.9));
    lines.court = box(p, vec2(0.0, 7.0), vec2(7.5, 7.0));
    lines.throwCircle = length(p - vec2(0.0, 5.8)) - 1.8;
    lines.middleCircle = length(p - vec2(0.0, 14.0)) - 1.8;
    lines.ring = length(p - vec2(0.0, _Ring));

    float line = lines.court > 0.0 ? lines.court : min(min(abs(lines.court), abs(lines.lane)), min(abs(lines.throwCircle), abs(lines.arc)));
    line = min(line, abs(lines.middleCircle) + (p.y > 14.0 ? 9.0 : 0.0));
    line = min(line, abs(lines.ring - 1.25) + (p.y < _Ring ? 9.0 : 0.0));
    for (int i = 0; i < 4; i++)
        line = min(line, box(vec2(abs(p.x), p.y), vec2(2.53, 2.15 + float(i) * 0.87 + (i > 0 ? 0.2 : 0.0)), vec2(0.06, 0.02)));
    lines.nearest = line;
    return lines;
}

// 1 on a line, which is 6 cm wide.
float onLine(Lines lines, float pixel)
{
    return clamp((0.031 - lines.nearest) / (pixel * 1.3) + 0.5, 0.0, 1.0);
}
