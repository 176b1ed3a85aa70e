// From 0 to 1, always the same for the same place.
float random(float x)
{
    return fract(sin(x * 127.1) * 43758.5453);
}

float random(vec2 p)
{
    return fract(sin(dot(p, vec2(127.1, 311.7))) * 43758.5453);
}
