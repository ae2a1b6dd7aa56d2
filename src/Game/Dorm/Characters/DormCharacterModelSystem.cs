namespace Kelto.DormScene;

/// <summary>Shows those who live in the room.</summary>
[Unbuilt]
public sealed class DormCharacterModelSystem : IGameSystem
{
}
