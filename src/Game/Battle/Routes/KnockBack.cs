namespace Kelto.BattleScene;

/// <summary>Where a blow throws its target, and what she meets on the way.</summary>
[Unbuilt]
public static class KnockBack
{
    /// <summary>For the blow of a heavy weapon. Fills in what was met and where both stand then.</summary>
    public static void PreviewMoveBack(Character attacker, Character underer, MoveBackAction moveBackAction)
        => (moveBackAction.attackerPos, moveBackAction.undererPos) = (attacker.FallPosition, underer.Position);

    /// <summary>For an effect that throws her so far.</summary>
    public static void MoveBack(Character attacker, Character underer, float distance)
    {
    }
}
