// The court of Dock 9, painted on a quay.
#queue 2050
uniform sampler2D _Ground = painted by Paint/DockGround 2048 x 2048;

#include "Light"
#include "Court/DockGround"
#include "Court/LitGround"

#pass
#fragment
void main()
{
    result = litGround();
}
