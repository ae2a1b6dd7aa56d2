/*
 * Restarts the forward or backward path and adds just the unit's current position to it.
 */
namespace Kelto.BattleScene;

/// <summary>Paths of a unit that attacks without leaving its position.</summary>
public sealed class HorsePythonRT(Character character) : PredictivePath(character, weaponLength: 0)
{
    public override void WeaponForwardPredictive() => AddLine(RestartPath(forwardRealPoint_Enemies)).Add(Character.Position);

    public override void WeaponBackwardPredictive(Vector3 FallPosition)
    {
        // The requested landing position is ignored: code that reads FallPosition, such as
        // KnockBack, must find the unit where it stands.
        Character.FallPosition = Character.Position;
        AddLine(RestartPath(backwardRealPoint_Enemies)).Add(Character.Position);
    }
}
