#include "Court/DockGround"
#include "Court/GroundPicture"
