// Bodies for crowds: no outline, and of the light only its bright and its dark side.
#define FAR
#include "Toon/Body"

#pass cull=none cut=yes
#fragment
void main()
{
    result = body();
}
