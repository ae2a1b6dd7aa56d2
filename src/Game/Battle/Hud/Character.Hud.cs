namespace Kelto.BattleScene;

// How the interface knows her.
public sealed partial class Character
{
    const float UsualHeight = 2;

    /// <summary>Her pictures; null before she has a model.</summary>
    public AssetInfo? AssetInfo { get; set; }

    /// <summary>Where her bar hangs.</summary>
    public Vector3 GetHpPosition() => model?.GetEffectPosition(BodyParts.Hp) ?? Position + Vector3.UnitY * UsualHeight;

    public Vector3 GetHipPosition() => model?.GetEffectPosition(BodyParts.Hip) ?? Position + Vector3.UnitY * (UsualHeight / 2);

    public void ShockActionSquare() => actionSquare.OrNull()?.Shock();

    public void ActionSquareRise() => actionSquare.OrNull()?.Rise();

    public void ActionSquareDrop() => actionSquare.OrNull()?.Drop();
}
