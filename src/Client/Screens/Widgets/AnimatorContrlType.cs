namespace Courtlark.Client;

/// <summary>What an <see cref="AnimatorContrl"/> does to its parameter. Def_Int adds to it.</summary>
public enum AnimatorContrlType
{ Switch_Bool, Open_Bool, Close_Bool, Setting_Int, Def_Int, Trigger }
