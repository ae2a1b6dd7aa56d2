namespace Kelto.DormScene;

/// <summary>Lets those who live in the room say something.</summary>
[Unbuilt]
public sealed class DormTalkSystem : IGameSystem
{
}
