// Draws an outline around a body. Ends with the pass open, so that a shader may add nothing after it.
#pass outline cull=front
#vertex
#include "Swollen"

#fragment
#ifndef LINE
#define LINE mix(tint.rgb * _Color.rgb * 0.25, vec3(0.13, 0.10, 0.20), 0.6)
#endif

void main()
{
    result = vec4(haze(LINE), 1.0);
}
