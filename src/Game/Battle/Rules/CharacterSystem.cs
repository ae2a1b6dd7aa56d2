using Kelto.BattleScene;

namespace Kelto;

[Unbuilt]
public class CharacterSystem : IGameSystem
{
    readonly List<Character> characters = [];

    /// <summary>The units of the player.</summary>
    public Dictionary<int, Character> SabrelDictionary { get; } = [];

    public Task Initialize() => Task.CompletedTask;

    public void Release()
    {
    }

    /// <summary>All who still stand.</summary>
    public List<Character> GetAllCharacter() => [.. characters];
}
