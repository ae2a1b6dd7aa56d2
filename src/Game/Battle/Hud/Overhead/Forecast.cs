namespace Kelto.BattleScene;

/// <summary>The damage that a unit will probably receive from the planned attack.</summary>
/// <param name="Damage">Health that the unit loses. With 0, no damage is shown.</param>
/// <param name="MayBeMore">True if there is a chance that the attacker uses its weapon skill, which does more damage.</param>
/// <param name="Font">Sprite with the digits. It is the same as for the damage number after the hit.</param>
public readonly record struct Forecast(int Damage, bool MayBeMore = false, Sprite? Font = null)
{
    /// <summary>The expected damage as a text, such as "120". A plus sign at the end means that the damage can be higher.</summary>
    public string Text => MayBeMore ? $"{Damage}+" : $"{Damage}";
}
