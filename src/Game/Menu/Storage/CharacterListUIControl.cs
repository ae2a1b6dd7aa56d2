namespace Kelto.MainScene;

/// <summary>The list of the player's units.</summary>
[Unbuilt]
public abstract class CharacterListUIControl : UIControl
{
    public static CharacterListUIControl? GetInstance() => null;

    public abstract void RefreshInfo();
}
