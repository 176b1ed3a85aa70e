// A body with a drawn outline that also shows through whoever stands before it: as one flat shape, so that two faces never mix.
#queue 2500
#include "Toon/Body"

// One's own player is a tint in his team's colour, without an outline: that would mark whoever covers him, too.
vec4 shape(float cover, float ownCover)
{
    if ((surface() == CLOTH || surface() == BAND) && extra.w < 0.001)
        discard;
    if (_Own > 0.0)
        return vec4(mix(vec3(1.0, 0.44, 0.12), vec3(0.16, 0.47, 1.0), _Rival), ownCover);
    return vec4(mix(vec3(1.0, 0.80, 0.42), vec3(0.62, 0.86, 1.0), _Rival), cover);
}

#pass cull=none cut=yes marks=yes
#fragment
void main()
{
    result = body();
}

#include "Outline"

#pass shape covered=yes blend=alpha cull=none
#fragment
void main()
{
    result = shape(0.18, 0.3);
}

#pass edge covered=yes blend=alpha cull=none
#vertex
void main()
{
    const float width = 0.028;  // metres
    vec4 x, y, z;
    findPlace(x, y, z);
    vec4 point = vec4(inPoint, 1.0);
    world = vec3(dot(x, point), dot(y, point), dot(z, point)) + normalize(turn(x, y, z, inLine.xyz)) * width;
    extra = inExtra;
    gl_Position = inExtra.y < 0.01 ? vec4(2.0, 2.0, 2.0, 1.0) : toClip * vec4(world, 1.0);
}

#fragment
void main()
{
    result = shape(0.6, 0.0);
}
