// A body with a drawn outline that also shows through whoever stands before it: as a mere line, so that two bodies never mix.
#queue 2500
uniform float _Through = 1;    // how clearly
#include "Toon/Body"

vec3 shapeColor()
{
    if ((surface() == CLOTH || surface() == BAND) && extra.w < 0.001)
        discard;
    return _Own > 0.0 ? OWN : mix(vec3(1.0, 0.62, 0.25), vec3(0.45, 0.78, 1.0), _Rival);
}

#pass cull=none cut=yes marks=yes
#include "Toon/Dressed"
#fragment
void main()
{
    result = body();
}

#include "Outline"

// Keeps the line out of the shape, which is softly filled.
#pass shape covered=yes blend=alpha cull=none
#fragment
void main()
{
    result = vec4(shapeColor(), 0.24 * _Through);
}

#pass edge covered=yes blend=alpha cull=none
#vertex
void main()
{
    const float width = 0.026;  // metres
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
    result = vec4(shapeColor(), 0.42 * _Through);
}
