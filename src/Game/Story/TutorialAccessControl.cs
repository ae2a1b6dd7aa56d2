namespace Kelto;

/// <summary>Opens the game to a new player step by step.</summary>
[Unbuilt]
public sealed class TutorialAccessControl
{
    /// <summary>Covers a button until what it leads to is open.</summary>
    public void InitBlocker(TutorialAccessType i_type, SceneObject i_go, Image i_image, params List<Graphic> i_uiObjs)
    {
    }
}
