// Bodies without an outline, for crowds.
#include "Toon/Body"

#pass cull=none cut=yes
#fragment
void main()
{
    result = body();
}
