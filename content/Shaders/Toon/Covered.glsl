// A body with a drawn outline that goes on over whoever stands before it: as a mere line, so that two bodies never mix.
#queue 2500
#include "Toon/Body"

// Where cloth is cut off there is no body.
void cutCloth()
{
    if ((surface() == CLOTH || surface() == BAND) && extra.w < 0.001)
        discard;
}

#pass cull=none cut=yes marks=yes
#include "Toon/Dressed"
#fragment
void main()
{
    result = body();
}

#include "Outline"

// Draws nothing, but keeps the line out of the covered shape.
#pass shape covered=yes blend=alpha cull=none
#fragment
void main()
{
    cutCloth();
    result = vec4(0.0);
}

#pass line covered=yes blend=alpha cull=none
#vertex
#define WIDTH 1.9
#include "Swollen"
#fragment
void main()
{
    cutCloth();
    result = vec4(OWN, 1.0);
}

// A dark edge around the line parts it from light clothes.
#pass edge covered=yes blend=alpha cull=none
#vertex
#define WIDTH 3.0
#include "Swollen"
#fragment
void main()
{
    cutCloth();
    result = vec4(0.13, 0.08, 0.16, 0.7);
}
