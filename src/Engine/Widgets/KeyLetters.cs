namespace Courtlark.Engine;

/// <summary>The label on its object names keys, like "WASD"; it shows what the player's keyboard prints on them.</summary>
public sealed class KeyLetters : Component
{
    protected override void OnStarted()
    {
        if (Object.Get<Label>() is { } label)
            label.Text = string.Concat(label.Text.Select(letter => Input.NameOf((Key)char.ToLowerInvariant(letter))));
    }
}
