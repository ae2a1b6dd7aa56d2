namespace Kelto.DormScene;

/// <summary>Keeps bubbles and signs over what they belong to.</summary>
[Unbuilt]
public sealed class DormUISystem : IGameSystem
{
}
