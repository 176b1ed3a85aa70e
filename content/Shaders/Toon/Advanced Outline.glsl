// Bodies with a drawn outline.
#include "Toon/Body"

#pass
#fragment
void main()
{
    result = body();
}

#include "Outline"
