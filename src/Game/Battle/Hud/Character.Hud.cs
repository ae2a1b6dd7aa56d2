namespace Kelto.BattleScene;

// How the interface knows her.
public sealed partial class Character
{
    const float UsualHeight = 2, ChangeSeconds = 1;

    /// <summary>Her pictures; null before she has a model.</summary>
    public AssetInfo? AssetInfo { get; set; }

    /// <summary>Where her bar hangs.</summary>
    public Vector3 GetHpPosition() => model?.GetEffectPosition(BodyParts.Hp) ?? Position + Vector3.UnitY * UsualHeight;

    public Vector3 GetHipPosition() => model?.GetEffectPosition(BodyParts.Hip) ?? Position + Vector3.UnitY * (UsualHeight / 2);

    /// <summary>Lets everything that shows her health and her heart follow.</summary>
    void ShowVitals()
    {
        hpObject.OrNull()?.UpdateHpFillAmount(HpProportion, ChangeSeconds);
        hpObject.OrNull()?.SetUnyong(GetUnyoungValue(), ChangeSeconds);
        Core.GetUI<ActionLineUI>()?.UpdateHpFillAmount(this);
        Core.GetUI<BossUI>()?.UpdateHpFillAmount(this);
        Core.GetUI<BossUI>()?.SetUnyong(this, GetUnyoungValue());
    }

    public void ShockActionSquare() => actionSquare.OrNull()?.Shock();

    public void ActionSquareRise() => actionSquare.OrNull()?.Rise();

    public void ActionSquareDrop() => actionSquare.OrNull()?.Drop();
}
