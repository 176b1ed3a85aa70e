// The court of Kite Roof, painted on concrete.
uniform sampler2D _Ground = painted by Paint/RoofGround 2048 x 2048;

#include "Court/RoofGround"
#include "Court/LitGround"
