#include "Court/YardGround"
#include "Court/GroundPicture"
