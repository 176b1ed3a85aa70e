// The yard's court, painted on asphalt.
uniform sampler2D _Ground = painted by Paint/YardGround 2048 x 2048;

#include "Court/YardGround"
#include "Court/LitGround"
