// Bodies with a drawn outline.
#include "Toon/Body"

#pass cull=none cut=yes
#fragment
void main()
{
    result = body();
    result.a *= 1.0 - _Through;
}

#include "Outline"
