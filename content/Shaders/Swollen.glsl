// The vertex stage of a swollen body: seen around the body itself, it is its outline. WIDTH is in pixels of a picture 720 high.
#ifndef WIDTH
uniform float _Outline = 0.03;
// 0.03 is 1.5 pixels; thinner far away.
#define WIDTH _Outline * 50.0 * inExtra.y * clamp(21.0 / max(place.w, 0.1), 0.35, 1.3)
#endif

void main()
{
    vec4 x, y, z;
    findPlace(x, y, z);
    vec4 point = vec4(inPoint, 1.0);
    world = vec3(dot(x, point), dot(y, point), dot(z, point));
    tint = inColor;
    extra = inExtra;
    uv = inUv;

    vec4 place = toClip * vec4(world, 1.0);
    vec2 away = (toClip * vec4(normalize(turn(x, y, z, inLine.xyz)), 0.0)).xy / screen.zw;
    float width = WIDTH * screen.y / 720.0;
    width = max(width, rim.w * smoothstep(0.0, 0.2, width));
    place.xy += away / max(length(away), 1e-5) * screen.zw * width * place.w;
    place.z += 0.0006 * place.w;
    gl_Position = inExtra.y < 0.01 ? vec4(2.0, 2.0, 2.0, 1.0) : place;
}
