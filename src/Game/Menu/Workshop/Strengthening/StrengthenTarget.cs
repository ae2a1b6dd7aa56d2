using System.Collections;
using System.Text.RegularExpressions;

namespace Kelto.MainScene;

/// <summary>Shows the accessory to strengthen, a preview of its new level and attributes, and the animation afterwards.</summary>
public sealed partial class StrengthenTarget : Component
{
    const int MAX_LEVEL = ConstData.ACCESSORY_MAX_LEVEL, HammerStrikes = 3;
    const float StrikeSeconds = 0.25f, LevelSeconds = 0.3f, PulseSeconds = 0.12f, PulseSize = 1.12f, FollowSeconds = 0.2f, MinSparkScale = 0.4f;
    const string GreenColor = "#6CFF7E", RedColor = "#FF2931";

    static readonly (SystemText Name, Func<Accessory, int> Read)[] attributes =
    [
        (SystemText.Hp, static it => it.Hp), (SystemText.Attack, static it => it.Atk), (SystemText.Defence, static it => it.Def), (SystemText.Weight, static it => it.Weight),
        (SystemText.Agility, static it => it.Agi), (SystemText.Dexterity, static it => it.Dex), (SystemText.Critical, static it => it.Cri), (SystemText.Balance, static it => it.Blc),
        (SystemText.Explore, static it => it.Tan),
    ];

    [Authored] public AccessorySlot curAccessorySlot = null!;
    [Authored] public Text nameText = null!, levelText = null!, predictionLevelText = null!, expAddText = null!, effectText = null!;

    /// <summary>Bars for the current experience and for the experience after strengthening.</summary>
    [Authored] public Image nowExp = null!, riseExp = null!;

    /// <summary>Attribute displays, in the order of <see cref="attributes"/>.</summary>
    [Authored] public AccessoryGain[] values = [];
    [Authored] public SceneObject sparks = null!;
    [Authored] public SceneObject arrow = null!;
    [Authored] public PublicButton strengthenBtn = null!;

    Accessory target = new();
    AccessoryExpToLvPreset levels = new();
    Routine? growing;

    /// <summary>
    /// True while the hammer animation plays. The list then ignores taps, because the player may still be tapping where the confirm button was.
    /// </summary>
    public bool IsHammering { get; private set; }

    /// <summary>Shows the accessory and a preview with additional experience.</summary>
    /// <param name="materialFraction">Selected materials as a fraction (0 to 1) of the maximum number. More materials make more sparks.</param>
    /// <returns>The level after strengthening, counted from 0.</returns>
    public int Show(Accessory accessory, int gained, float materialFraction)
    {
        growing?.Stop();
        IsHammering = false;
        sparks.Transform.ScaleTo(float.Lerp(MinSparkScale, 1, materialFraction), FollowSeconds);
        var row = AccessoryPreset.Instance.DictID[accessory.PresetID];
        (target, levels) = (accessory, AccessoryExpToLvPreset.Instance.DictID[row.rarity]);
        curAccessorySlot.UpdateData(accessory).Forget();
        curAccessorySlot.SetNameActive(false);
        curAccessorySlot.SetLock(false);
        nameText.Value = row.name;

        var level = Math.Max(accessory.Level, levels.LevelAt(accessory.Exp + gained));
        var levelRises = level > accessory.Level;
        levelText.Object.ActiveSelf = arrow.ActiveSelf = levelRises;
        (levelText.Value, expAddText.Value) = (FormatLevel(accessory.Level), gained == 0 ? "" : $"經驗 +{gained}");
        predictionLevelText.Value = levelRises ? $"<color={GreenColor}>{level + 1}</color>/{MAX_LEVEL + 1}" : FormatLevel(level);
        nowExp.FillAmount = levelRises ? 0 : GetLevelFraction(level, accessory.Exp);
        riseExp.FillTo(gained == 0 ? 0 : GetLevelFraction(level, accessory.Exp + gained), FollowSeconds);

        var then = new Accessory { PresetID = accessory.PresetID, Level = level };
        then.SetAttribute(0);
        foreach (var (value, (name, read)) in values.Zip(attributes))
            value.Show(Tools.GetSystemText(name), GetValueText(name, AddElementBonus(name, read(accessory))), GetValueText(name, AddElementBonus(name, read(then))));
        effectText.Value = then.Buff == accessory.Buff ? "" : MarkChanges(UtilityPreset.Instance.Find(accessory.Buff)?.tip ?? "", UtilityPreset.Instance.Find(then.Buff)?.tip ?? "");
        return level;

        // Include the element bonus of the unit that has equipped the accessory, so that the values match those on the unit's page.
        int AddElementBonus(SystemText name, int value)
            => name is SystemText.Weight or SystemText.Explore ? value : (int)MathF.Round(value * InfoBoxBasicUI.ElementFactor(row, accessory.SabrelID));
    }

    /// <summary>Plays three hammer strikes, then fills the experience bar level by level, starting from the previous level and experience.</summary>
    public void PlayAnimation(int level, int exp) => growing = this.StartRoutine(Animate(level, exp));

    IEnumerator Animate(int level, int exp)
    {
        ShowLevel(level, GetLevelFraction(level, exp));
        IsHammering = true;
        for (var strike = 0; strike < HammerStrikes; strike++)
        {
            AudioController.Instance?.PlaySE("forge").Forget();
            sparks.Transform.LocalScale = new Vector3(0.3f);
            sparks.Transform.ScaleTo(1, StrikeSeconds).With(Ease.OutCubic);
            yield return Wait.Seconds(StrikeSeconds);
        }
        IsHammering = false;
        for (; level <= target.Level; level++)
        {
            var end = level < target.Level ? 1 : GetLevelFraction(level, target.Exp);
            for (var (start, age) = (nowExp.FillAmount, 0f); age < LevelSeconds; age += Clock.Delta)
            {
                nowExp.FillAmount = float.Lerp(start, end, age / LevelSeconds);
                yield return null;
            }
            nowExp.FillAmount = end;
            if (level == target.Level) yield break;
            ShowLevel(level + 1, 0);
            AudioController.Instance?.PlaySE("level_up").Forget();
            predictionLevelText.Transform.LocalScale = new Vector3(PulseSize);
            predictionLevelText.Transform.ScaleTo(1, PulseSeconds);
        }
    }

    void ShowLevel(int level, float fraction)
        => (predictionLevelText.Value, curAccessorySlot.levelText.Value, nowExp.FillAmount) = (FormatLevel(level), $"Lv.{level + 1}", fraction);

    /// <summary>Returns the progress within a level, as a fraction (0 to 1).</summary>
    float GetLevelFraction(int level, int exp)
    {
        if (level >= MAX_LEVEL) return 1;
        var levelStart = level == 0 ? 0 : levels.GetExp(level - 1);
        return (float)(exp - levelStart) / (levels.GetExp(level) - levelStart);
    }

    /// <summary>Returns the current effect description, with each number that changes followed by its new value.</summary>
    static string MarkChanges(string now, string then)
    {
        var newNumbers = Number().Matches(then);
        var index = 0;
        return Number().Replace(now, number => index < newNumbers.Count && newNumbers[index++].Value is var next && next != number.Value
            ? $"{number} → <color={GreenColor}>{next}</color>" : number.Value);
    }

    [GeneratedRegex(@"[\d.]+%?")]
    private static partial Regex Number();

    static string FormatLevel(int level) => $"{level + 1}/{MAX_LEVEL + 1}";

    /// <summary>Formats a value in green if it helps the unit, otherwise in red. Only for weight, a lower value is better.</summary>
    static string GetValueText(SystemText name, int value)
    {
        var text = value == 0 ? "0" : $"<color={(value > 0 == (name != SystemText.Weight) ? GreenColor : RedColor)}>{value:+0;-0}</color>";
        return name == SystemText.Critical ? Tools.ReplaceCritcalNumbersWithPercentage(text) : text;
    }
}
