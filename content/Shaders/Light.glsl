// The light of the look: bands instead of gradients, coloured shade, real shadows, haze in the distance.

// A step that is one pixel wide, at every distance.
float edge(float at, float x)
{
    float width = fwidth(x) * 0.7 + 1e-6;
    return smoothstep(at - width, at + width, x);
}

// 1: the sun reaches this point. Soft: the width of the shadow's edge, in pixels of the map.
float sunReaches(vec3 point, vec3 normal, float soft)
{
#ifdef PLAIN
    // The shadows come from coarser bodies, which may stand out of the fine ones.
    point += normal * 0.017;
#endif
    vec3 place = (toShadow * vec4(point + normal * 0.018, 1.0)).xyz;
    if (sun.w == 0.0 || receives == 0.0 || any(lessThan(place.xy, vec2(0.0))) || any(greaterThan(place.xy, vec2(1.0))))
        return 1.0;
    place.z -= 0.0006;
#ifdef PLAIN
    return texture(shadowMap, place);
#endif
    vec2 pixel = vec2(sun.w * soft);
    return 0.25 * (texture(shadowMap, vec3(place.xy + vec2(-0.7, -0.3) * pixel, place.z))
        + texture(shadowMap, vec3(place.xy + vec2(0.3, -0.7) * pixel, place.z))
        + texture(shadowMap, vec3(place.xy + vec2(0.7, 0.3) * pixel, place.z))
        + texture(shadowMap, vec3(place.xy + vec2(-0.3, 0.7) * pixel, place.z)));
}

// A surface that does not shine. Open: how much sky it sees.
vec3 matte(vec3 color, vec3 normal, float open)
{
    float towards = dot(normal, sun.xyz);
    float light = smoothstep(0.0, 0.06, towards) * sunReaches(world, normal, 1.6);
    vec3 shade = color * shadeColor.rgb * mix(0.82, 1.06, normal.y * 0.5 + 0.5) * mix(0.55, 1.0, open);
    vec3 bright = color * sunColor.rgb * mix(0.9, 1.05, smoothstep(0.0, 0.9, towards));
    return mix(shade, bright, light) * mix(0.75, 1.0, open);
}

// 1 in play, seen from above, where players have to be found at a glance; 0 from among them.
float fromAbove()
{
    return hazeRange.z;
}

// A wall behind the court is darker at its foot in play, because the crowd stands before it.
vec3 behindCrowd(vec3 color, vec3 dark)
{
    return color * mix(vec3(1.0), dark, fromAbove() * (1.0 - smoothstep(0.6, 1.9, world.y)));
}

// What stands around the court has the light of the hour, a little softer than the court itself, and that of two lamps.
vec3 surroundings(vec3 color)
{
    // The side lines are at 7.5 m, the base line is at 14 m, the half-way line at 0. Bodies that a screen shows stand far to the side, and keep their light.
    float outside = max(max(smoothstep(14.4, 16.2, world.z), smoothstep(2.9, 4.7, -world.z)), smoothstep(7.9, 9.6, abs(world.x))) * step(abs(world.x), 60.0);
    vec3 fromLamp = (vec3(abs(world.x), world.yz) - lampsAt.xyz) / lampsReach.xyz;
    vec3 light = mix(around.rgb, lamps.rgb, exp(-dot(fromLamp, fromLamp)));
    return color * mix(vec3(1.0), light, around.a * outside * (1.0 - lamps.a * smoothstep(4.2, 7.0, world.y)));
}

vec3 haze(vec3 color)
{
    vec3 way = world - eye.xyz;
    float far = length(way);
    float cover = clamp((far - hazeRange.x) * hazeRange.y, 0.0, hazeColor.a);
    float towardsSun = pow(max(dot(way / far, sun.xyz * vec3(1.0, 0.4, 1.0)), 0.0), 2.0);
    return surroundings(mix(color, mix(hazeColor.rgb, rimColor.rgb, towardsSun), cover));
}
