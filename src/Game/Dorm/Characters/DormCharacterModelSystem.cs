namespace Kelto.DormScene;

/// <summary>Shows those who live in the room.</summary>
[Unbuilt]
public sealed class DormCharacterModelSystem : IGameSystem
{
    /// <summary>Lets them step out while the room is being furnished, and come back.</summary>
    /// <param name="reset">Whether they come back to other places.</param>
    public void ShowCurrentCharacter(bool show, bool reset)
    {
    }
}
