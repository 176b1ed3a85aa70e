// The court of Dock 9 and a little more, 18 metres wide and long, for those who can't afford to paint it in every frame.
#include "Court/DockGround"

#pass fill=yes
#fragment
void main()
{
    result = ground((uv - vec2(0.5, 0.1)) * 18.0);
}
