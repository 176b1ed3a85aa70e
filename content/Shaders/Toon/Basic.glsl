// Bodies without an outline, for crowds.
#include "Toon/Body"

#pass
#fragment
void main()
{
    result = body();
}
