// The court of Dock 9, painted on a quay.
uniform sampler2D _Ground = painted by Paint/DockGround 2048 x 2048;

#include "Court/DockGround"
#include "Court/LitGround"
