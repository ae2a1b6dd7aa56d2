namespace Kelto.MainScene;

/// <summary>What the page of a unit shows.</summary>
[Unbuilt]
public abstract class CharacterToolUI : UIView<CharacterToolUIControl>
{
    public enum Tab
    {
        Null, Info, SBStrengthen, Skill, Reform, SoulFusion, Bio,
    }
}
