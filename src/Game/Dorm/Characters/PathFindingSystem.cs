namespace Kelto.DormScene;

/// <summary>Finds ways round the furniture.</summary>
[Unbuilt]
public sealed class PathFindingSystem : IGameSystem
{
}
