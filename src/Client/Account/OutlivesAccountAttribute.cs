namespace Courtlark.Client;

/// <summary>On a field of <see cref="MainPlayer"/> that belongs to the running client, and so stays when another account signs in.</summary>
[AttributeUsage(AttributeTargets.Field)]
sealed class OutlivesAccountAttribute : Attribute;
