namespace Courtlark.Client;

/// <summary>A holder of account data that others have subscribed to: for the next account it is emptied, not replaced.</summary>
interface IForgettable
{
    void Forget();
}
