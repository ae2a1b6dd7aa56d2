namespace Kelto.BattleScene;

/// <summary>It strikes from where it stands and stays there.</summary>
public sealed class HorsePythonRT(Character character) : PredictivePath(character, weaponLength: 0)
{
    public override void WeaponForwardPredictive() => AddLine(Renew(forwardRealPoint_Enemies)).Add(Character.Position);

    public override void WeaponBackwardPredictive(Vector3 FallPosition)
    {
        Character.FallPosition = Character.Position;
        AddLine(Renew(backwardRealPoint_Enemies)).Add(Character.Position);
    }
}
