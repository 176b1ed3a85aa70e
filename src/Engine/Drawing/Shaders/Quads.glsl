// Everything flat: pictures, letters, and shapes made from their distances. Quad.cs has the same groups of numbers.
const uint KIND = 3u, BOX = 1u, RING = 2u, GLYPH = 4u, SIDEWAYS = 8u, ROUND = 16u;

#ifdef VERTEX
uniform usamplerBuffer quads;
uniform mat4 toClip;
uniform vec2 pixels;        // half the picture
uniform vec4 clips[128];    // for each clip: two rows that take a point of the world to the panel; left, bottom, right, top; 1 / how far each side fades

out vec2 inner, at;
out vec4 inside;
flat out uvec2 marks;       // what it is; the texture slot
flat out vec4 color, colorTo, borderColor, form, rim;

vec4 unpack(uint bytes)
{
    return vec4(bytes & 255u, bytes >> 8 & 255u, bytes >> 16 & 255u, bytes >> 24) / 255.0;
}

void main()
{
    int first = (gl_VertexID >> 2) * 6;
    at = vec2(gl_VertexID & 1, gl_VertexID >> 1 & 1);
    uvec4 a = texelFetch(quads, first), b = texelFetch(quads, first + 1), c = texelFetch(quads, first + 2), d = texelFetch(quads, first + 3);
    uvec4 e = texelFetch(quads, first + 4), f = texelFetch(quads, first + 5);
    vec3 corner = uintBitsToFloat(a.xyz), across = uintBitsToFloat(b.xyz), up = uintBitsToFloat(c.xyz);
    if ((a.w & KIND) != 0u)
    {
        // Half a pixel more on each side, and a little, for the smooth edge.
        vec2 size = vec2(length((toClip * vec4(across, 0.0)).xy * pixels), length((toClip * vec4(up, 0.0)).xy * pixels)) / (toClip * vec4(corner, 1.0)).w;
        at += (at * 2.0 - 1.0) / max(size, 0.01);
    }
    vec4 places = uintBitsToFloat(d);
    inner = mix(places.xy, places.zw, at);
    marks = uvec2(a.w & 255u, a.w >> 8 & 255u);
    color = unpack(e.x);
    colorTo = unpack(e.y);
    borderColor = unpack(e.z);
    form = vec4(uintBitsToFloat(f.xy), uintBitsToFloat(c.w), uintBitsToFloat(e.w));     // half the size, radius, slant
    rim = vec4(uintBitsToFloat(f.zw), uintBitsToFloat(b.w), 0.0);                       // border, softness, amount

    vec4 point = vec4(corner + across * at.x + up * at.y, 1.0);
    gl_Position = toClip * point;
    if ((marks.x & GLYPH) != 0u)
    {
        vec4 start = toClip * vec4(corner, 1.0);
        vec2 size = vec2((toClip * vec4(across, 0.0)).x, (toClip * vec4(up, 0.0)).y) / start.w * pixels;
        vec2 lost = abs(size - form.xy);
        if (max(lost.x, lost.y) < 0.3)
        {
            // The little more keeps letters together that stand exactly between two pixels.
            vec2 whole = floor((start.xy / start.w + 1.0) * pixels + 0.51);
            gl_Position.xy = ((whole + form.xy * at) / pixels - 1.0) * gl_Position.w;
        }
    }

    inside = vec4(1.0);
    int clip = int(a.w >> 16) * 4;
    if (clip > 0)
    {
        vec2 there = vec2(dot(clips[clip - 4], point), dot(clips[clip - 3], point));
        inside = vec4(there - clips[clip - 2].xy, clips[clip - 2].zw - there) * clips[clip - 1];
    }
}

#else
uniform sampler2D slots[SLOTS];

in vec2 inner, at;
in vec4 inside;
flat in uvec2 marks;
flat in vec4 color, colorTo, borderColor, form, rim;
out vec4 result;

const float TURN = 6.2831853;

vec4 look()
{
    vec4 found = texture(slots[0], inner);
#if SLOTS > 1
    found = marks.y == 1u ? texture(slots[1], inner) : found;
#endif
#if SLOTS > 2
    found = marks.y == 2u ? texture(slots[2], inner) : found;
    found = marks.y == 3u ? texture(slots[3], inner) : found;
#endif
#if SLOTS > 4
    found = marks.y == 4u ? texture(slots[4], inner) : found;
    found = marks.y == 5u ? texture(slots[5], inner) : found;
    found = marks.y == 6u ? texture(slots[6], inner) : found;
    found = marks.y == 7u ? texture(slots[7], inner) : found;
#endif
    return found;
}

vec4 over(vec4 top, vec4 under)
{
    float alpha = top.a + under.a * (1.0 - top.a);
    return vec4((top.rgb * top.a + under.rgb * under.a * (1.0 - top.a)) / max(alpha, 0.001), alpha);
}

vec4 shape(float pixel)
{
    vec2 p = inner;
    float border = rim.x, soft = rim.y, amount = rim.z, distance, part;
    if ((marks.x & KIND) == RING)
    {
        float r = length(p);
        part = fract(atan(p.x, p.y) / TURN);
        distance = abs(r - form.x + border * 0.5) - border * 0.5;
        if (amount < 0.999)
            distance = max(distance, (part - amount) * TURN * r);
        border = 0.0;
    }
    else
    {
        p.x -= p.y * form.w;
        vec2 edge = abs(p) - form.xy + form.z;
        distance = (length(max(edge, 0.0)) + min(max(edge.x, edge.y), 0.0) - form.z) / sqrt(1.0 + form.w * form.w * 0.5);
        part = clamp((marks.x & SIDEWAYS) != 0u ? p.x / form.x * 0.5 + 0.5 : 0.5 - p.y / form.y * 0.5, 0.0, 1.0);
    }
    vec4 paint = mix(color, colorTo, part);
    if (border > 0.0)
        paint = over(vec4(borderColor.rgb, borderColor.a * clamp((distance + border) / pixel + 0.5, 0.0, 1.0)), paint);
    float cover = clamp(0.5 - distance / (soft > 0.0 ? 2.0 * soft : pixel), 0.0, 1.0);
    paint.a *= soft > 0.0 ? cover * sqrt(cover) : cover;
    return paint;
}

void main()
{
    float pixel = length(vec2(dFdx(inner.x), dFdy(inner.x)));
    vec4 picture = look();
    if ((marks.x & KIND) != 0u)
        result = shape(pixel);
    else
    {
        result = picture * mix(colorTo, color, at.y);
        if ((marks.x & ROUND) != 0u && fract(atan(at.x - 0.5, at.y - 0.5) / TURN) > rim.z)
            result.a = 0.0;
    }
    vec4 fade = clamp(inside, 0.0, 1.0);
    result.a *= min(min(fade.x, fade.y), min(fade.z, fade.w));
}
#endif
