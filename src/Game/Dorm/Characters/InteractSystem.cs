namespace Kelto.DormScene;

/// <summary>Stands between the player's finger, those who live in the room, and its furniture.</summary>
[Unbuilt]
public sealed class InteractSystem : IGameSystem
{
    /// <summary>Whether the player carries somebody.</summary>
    public bool IsGrabbingCharacter => false;

    /// <summary>Takes note of what stands in the room now.</summary>
    public void RefreshInteractableFurnitures()
    {
    }
}
