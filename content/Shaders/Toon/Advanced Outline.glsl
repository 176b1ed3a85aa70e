// Bodies with a drawn outline.
#include "Toon/Body"

#pass cull=none cut=yes
#include "Toon/Dressed"
#fragment
void main()
{
    result = body();
}

#include "Outline"
