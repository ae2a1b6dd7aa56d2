namespace Kelto.BattleScene;

/// <summary>The bar over somebody's head.</summary>
[Unbuilt]
public sealed class HpObject : Component
{
    public void UpdateHpFillAmount(float hpRate, float changeSpeed)
    {
    }
}
