namespace Courtlark.Services;

/// <summary>A message as a server takes it off a link: checked and deciphered, not yet decoded.</summary>
public readonly record struct Packet(MsgID Id, byte[] Body, bool WasEnciphered);
