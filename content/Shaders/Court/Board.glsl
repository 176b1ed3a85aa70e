// A printed banner in the light of the street.
uniform sampler2D _MainTex = white;

#include "Light"

#pass
#fragment
void main()
{
    // Alpha 0 keeps small print sharp in the finished picture.
    result = vec4(haze(matte(texture(_MainTex, uv).rgb, normalize(normal), 1.0)), 0.0);
}
