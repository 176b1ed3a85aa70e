namespace Courtlark.Client;

/// <summary>The name of a table of attribute reductions that has no file and is never registered; its getter gives scripts nil.</summary>
public sealed class AttrReduceConfig : ConfigBase;
