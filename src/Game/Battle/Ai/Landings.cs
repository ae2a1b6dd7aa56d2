namespace Kelto.BattleScene;

/// <summary>Finds free places to land.</summary>
[Unbuilt]
public static class Landings
{
    /// <summary>Somebody whose attack was answered falls back from the one who answered it.</summary>
    public static void FallBack(Character actor, CounterAttackInfo answer)
    {
    }
}
