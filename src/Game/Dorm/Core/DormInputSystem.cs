namespace Kelto.DormScene;

/// <summary>Tells touches in the room to whoever waits for one.</summary>
[Unbuilt]
public sealed class DormInputSystem : IGameSystem
{
}
