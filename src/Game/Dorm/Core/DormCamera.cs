namespace Kelto.DormScene;

/// <summary>Moves the view of the room. Until then it stands as the scene has it.</summary>
[Unbuilt]
public sealed class DormCamera : IGameSystem
{
}
