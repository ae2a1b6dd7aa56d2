namespace Kelto.BattleScene;

/// <summary>To the first target as with a short weapon, and from each on to the next one.</summary>
public sealed class SmallArmsRT(Character character, SmallArmsConfig config) : ShortWeaponRT(character, config, config.closeRangeConfig)
{
    public override void WeaponForwardPredictive()
    {
        if (Character.Fight.clickTargets is not [.., var enemy]) return;
        if (Character.Fight.clickTargets.Count == 1)
        {
            PredictApproach(enemy);
            return;
        }
        // At the middle of her body; over what stands between.
        var start = GetForwardLastPoint();
        var way = AddWay(forwardRealPoint_Enemies);
        AddLeap(way, start, enemy.Position + Vector3.UnitY * (enemy.ColliderHeight / 2), 0);
        DrawForward(way);
        movePointReal(way, enemy);
    }

    protected override bool IsStepBack(Character enemy, Vector3 place) => Character.Fight.clickTargets.Count == 1 && base.IsStepBack(enemy, place);
}
