// The yard's court, painted on asphalt.
#queue 2050
uniform sampler2D _Ground = painted by Paint/Ground 2048 x 2048;

#include "Light"
#include "Court/Ground"
#include "Court/LitGround"

#pass
#fragment
void main()
{
    result = litGround();
}
