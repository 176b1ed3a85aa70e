namespace Courtlark.Engine;

/// <summary>What a text field reads, in the order it was typed: characters, or a key that edits (held keys repeat).</summary>
readonly record struct Keystroke(string Text, Key Key = Key.None, bool Shift = false, bool Control = false);
