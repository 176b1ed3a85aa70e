// Paints the court and a little more, for those who can't afford to paint it in every frame. Whoever includes it says what lies there: ground.
#pass fill=yes
#fragment
void main()
{
    result = ground(fromPicture(uv));
}
