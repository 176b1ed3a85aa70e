namespace Courtlark.Protocol;

/// <summary>A message could not be encoded or decoded; nothing of it is to be used.</summary>
public sealed class MessageException(string message) : Exception(message);
