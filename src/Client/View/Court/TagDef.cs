namespace Courtlark.Client;

/// <summary>The usual names of the objects of a court, for whoever builds one. The code looks none of them up.</summary>
public static class TagDef
{
    public const string DynObj = "DynamicObj", StaticObj = "StaticObj", Entrance = "Entrance", Exit = "Exit", Boundary = "SceneBoundary";
    public const string Triggers = "Triggers", Trigger = "Trigger";
    public const string NPCsRoot = "NPCs", NPCsBornRoot = "NPCBornPoints", NPCsBorn = "NPCBornPoint", CharacterRoot = "CharacterRoot";
    public const string player = "player", basket = "basket", basketStand = "basketStand", basketball = "basketBall", wayPoint = "wayPoint";
    public const string GUIRoot = "UIRoot", playground = "playground", bound = "bound", groundline = "GroundLine";
}
