// Bodies with a drawn outline.
#include "Toon/Body"

#pass cull=none cut=yes
#fragment
void main()
{
    result = body();
}

#include "Outline"
