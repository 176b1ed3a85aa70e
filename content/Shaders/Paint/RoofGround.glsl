#include "Court/RoofGround"
#include "Court/GroundPicture"
