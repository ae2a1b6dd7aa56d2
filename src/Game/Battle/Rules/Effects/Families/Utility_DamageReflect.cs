namespace Kelto.BattleScene;

/// <summary>Status effect that returns a part of the received damage to the attacker.</summary>
public sealed class Utility_DamageReflect : Utility
{
    readonly List<(Character Attacker, int Damage)> demageActings = [];

    public Utility_DamageReflect(UtilityPreset preset, int sourceBattleID, UtilitySourceType utilitySource, FormationType formationType)
        : base(preset, sourceBattleID, utilitySource, formationType) => Functions = new Effect { Shown = Show };

    public void DamageReflect(Character underer, Character attacker, int damage)
    {
        var reflected = (int)MathF.Round(PercentageOf(0, damage));
        attacker.AddHp(-reflected, attacker.Fight.Rules.OnAnyCharacterHpChanged);
        demageActings.Add((attacker, reflected));
        if (UpdateTiming == BuffUpdateTiming.Active) DecreaseDuration(underer);
        AddUtilityActing(UtilityActing.UtilityActingType.acting, attacker);
    }

    // Shows the returned damage on all attackers of an action at the same time.
    void Show(Utility effect, Character unit)
    {
        foreach (var (attacker, damage) in demageActings) attacker.Fight.Rules.OnDamaged(new ProcessedData(attacker, damage));
        demageActings.Clear();
    }
}
