// Stands before every shader. World space: metres, x right, y up, z forward.
layout(std140) uniform Frame
{
    mat4 toClip;        // from the world to the picture
    mat4 toShadow;      // from the world to the shadow map, 0 to 1
    vec4 eye;           // w: time in seconds
    vec4 screen;        // width, height, and the size of a pixel in clip space
    vec4 sun;           // towards the light; w: size of a pixel of the shadow map, 0 without shadows
    vec4 sunColor;
    vec4 shadeColor;    // what is left of a colour in the shade
    vec4 hazeColor;     // w: the most that it covers
    vec4 hazeRange;     // from, 1 / length; z: how quiet all but the players is, from 0 to 1
    vec4 rimColor;
    vec4 rim;           // where the light from behind comes from; w: the thinnest line that does not break, in pixels
    vec4 around;        // colours what stands around the court; w: how much
    vec4 lamps;         // the light below the lamps at both sides; w: how little of both reaches roofs and tree tops
    vec4 lampsAt;
    vec4 lampsReach;
};

#ifdef VERTEX
#define passed out

layout(location = 0) in vec3 inPoint;
layout(location = 1) in vec4 inNormal;
layout(location = 2) in vec4 inLine;
layout(location = 3) in vec2 inUv;
layout(location = 4) in vec4 inColor;
layout(location = 5) in vec4 inExtra;

uniform samplerBuffer places;
uniform int firstPlace;

#ifdef SKINNED
layout(location = 6) in vec4 inJoints;
layout(location = 7) in vec4 inWeights;
#endif

// Three rows that take a point of the mesh to the world.
void findPlace(out vec4 x, out vec4 y, out vec4 z)
{
    int at = firstPlace + gl_InstanceID * 4;
#ifdef SKINNED
    int bones = int(texelFetch(places, at + 3).x);
    x = y = z = vec4(0.0);
    for (int i = 0; i < 4; i++)
    {
        int bone = bones + int(inJoints[i]) * 3;
        x += texelFetch(places, bone) * inWeights[i];
        y += texelFetch(places, bone + 1) * inWeights[i];
        z += texelFetch(places, bone + 2) * inWeights[i];
    }
#else
    x = texelFetch(places, at);
    y = texelFetch(places, at + 1);
    z = texelFetch(places, at + 2);
#endif
}

// A normal of the mesh in the world, also when the object is stretched.
vec3 turn(vec4 x, vec4 y, vec4 z, vec3 direction)
{
    vec3 stretch = x.xyz * x.xyz + y.xyz * y.xyz + z.xyz * z.xyz;
    direction /= max(stretch, vec3(1e-12));
    return vec3(dot(x.xyz, direction), dot(y.xyz, direction), dot(z.xyz, direction));
}

#else
#define passed in

uniform sampler2DShadow shadowMap;
out vec4 result;
#endif

// What a pixel may know of its surface: place in the world, normal, place on the texture, colour, Mesh.Extra, point at rest.
// Centroid: at the edge of a triangle never from beyond it, or bright dots would surround the bodies.
passed vec3 world;
centroid passed vec3 normal;
centroid passed vec2 uv;
passed vec4 tint;
centroid passed vec4 extra;
passed vec3 rest;

// 0: no shadow falls on this body.
flat passed float receives;

#ifdef VERTEX
// Puts the vertex into the world and the picture, and tells the pixels of it.
void place()
{
    vec4 x, y, z;
    findPlace(x, y, z);
    vec4 point = vec4(inPoint, 1.0);
    world = vec3(dot(x, point), dot(y, point), dot(z, point));
    normal = turn(x, y, z, inNormal.xyz);
    uv = inUv;
    tint = inColor;
    extra = inExtra;
    rest = inPoint;
    receives = texelFetch(places, firstPlace + gl_InstanceID * 4 + 3).y;
    gl_Position = toClip * vec4(world, 1.0);
}
#endif
