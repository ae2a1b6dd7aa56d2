namespace Kelto.BattleScene;

/// <summary>Paths of a unit with small weapons: to the first target, and from each target to the next one.</summary>
public sealed class SmallArmsRT(Character character, SmallArmsConfig config) : ShortWeaponRT(character, config, config.closeRangeConfig)
{
    /// <summary>Height of the jump between two targets, in world units.</summary>
    const float ComboHeight = 0.6f;

    public override void WeaponForwardPredictive()
    {
        if (Character.Fight.clickTargets is not [.., var enemy]) return;
        if (Character.Fight.clickTargets.Count == 1)
        {
            PredictApproach(enemy);
            return;
        }
        var start = GetForwardLastPoint();
        var path = AddPath(forwardRealPoint_Enemies);
        AddJump(path, start, FindStrikePosition(start, enemy), ComboHeight, isBackward: true);
        DrawForward(path, endTransparent: false);
    }

    protected override bool IsStepBack(Character enemy, Vector3 position) => Character.Fight.clickTargets.Count == 1 && base.IsStepBack(enemy, position);
}
