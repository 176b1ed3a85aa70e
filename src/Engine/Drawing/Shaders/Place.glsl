// The vertex stage of every pass that has none of its own.
void main()
{
    place();
}
