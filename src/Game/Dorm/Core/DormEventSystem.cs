namespace Kelto.DormScene;

/// <summary>Shows who has something to say or to tell.</summary>
[Unbuilt]
public sealed class DormEventSystem : IGameSystem
{
}
