namespace Kelto.BattleScene;

/// <summary>Where somebody may land after her attack.</summary>
[Unbuilt]
public class IFallArea(Character owner, FallCenter center)
{
    /// <summary>What effects make of her reach: so many times as far, and so much more.</summary>
    public float rangePower { get; private set; } = 1;

    /// <inheritdoc cref="rangePower"/>
    public float rangeAdd { get; private set; }

    /// <summary>How far it reaches beyond the body in its middle.</summary>
    public List<float> length { get; } = [];

    public static IFallArea? Of(Character owner, string type, string center, int[] angles, float[] extraRadius)
    {
        var area = new IFallArea(owner, Parser.ToEnum(center, FallCenter.Target));
        area.length.AddRange(extraRadius);
        return area;
    }

    public void SetRangePower(float power, float add) => (rangePower, rangeAdd) = (power, add);

    /// <summary>The one round whom she may land.</summary>
    public Character? GetCenterCharacter() => center == FallCenter.Target ? owner.Fight.LastClickTarget : owner;
}
