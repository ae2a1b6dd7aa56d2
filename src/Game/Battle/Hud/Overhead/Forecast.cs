namespace Kelto.BattleScene;

/// <summary>The expected damage of the planned attack on one unit.</summary>
/// <param name="Damage">Health that the unit loses. With 0, no damage is shown.</param>
/// <param name="MayBeMore">True if the attack does more damage when it becomes the weapon skill.</param>
/// <param name="Font">Sprite with the digits, in the style in which the damage appears after the hit.</param>
public readonly record struct Forecast(int Damage, bool MayBeMore = false, Sprite? Font = null)
{
    /// <summary>The damage as a text, with a plus sign if it can be higher.</summary>
    public string Text => MayBeMore ? $"{Damage}+" : $"{Damage}";
}
