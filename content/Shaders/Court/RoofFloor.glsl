// The court of Kite Roof, painted on concrete.
#queue 2050
uniform sampler2D _Ground = painted by Paint/RoofGround 2048 x 2048;

#include "Light"
#include "Court/RoofGround"
#include "Court/LitGround"

#pass
#fragment
void main()
{
    result = litGround();
}
