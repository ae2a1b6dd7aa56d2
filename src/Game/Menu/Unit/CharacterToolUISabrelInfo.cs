/*
 * Turns a table row and an optional owned unit into the values that the tabs display. Each
 * property is computed when read and branches on sabrel: with a unit it uses that unit's levels,
 * limit and skin, otherwise constants or the row itself. Story and gifts depend on the row alone.
 * CharacterInfoUI reads the stats and skills, BioUI the story and gifts.
 */
namespace Kelto.MainScene;

/// <summary>
/// Data for the page of a unit. If <c>sabrel</c> is null, the player does not own the unit, and the page shows it with maximum level and skills.
/// </summary>
public sealed record CharacterToolUISabrelInfo(SabrelPreset sbPreset, Sabrel? sabrel)
{
    const int MaxSkillLevel = 10, MaxLimit = 4;

    public string levelString => sabrel is { } unit ? $"{unit.Level}/{unit.MaxLevel}" : "Lv. 100/100";

    /// <summary>
    /// 1 fills the whole experience bar, to go with the maximum level shown for a unit that is not
    /// owned.
    /// </summary>
    public float expRatio => sabrel?.ExpRatio ?? 1;

    public int limit => sabrel?.Limit ?? MaxLimit;

    /// <summary>
    /// An owned unit shows the skin in the first entry of Skin, so that array must not be empty.
    /// </summary>
    public string cgName => sabrel is null ? sbPreset.cg : Tools.GetCurrentSkinCGName(sabrel.PresetID, sabrel.Skin[0]);

    /// <summary>
    /// The row holds only the skill's ID; the level picks the matching preset. The result can be
    /// null, and callers must handle that.
    /// </summary>
    public PassiveSkillPreset? passiveSkillPreset
        => PassiveSkillPreset.Instance.GetLevelUpPreset(sbPreset.passiveSkill, sabrel?.PassiveSkillLevel ?? MaxSkillLevel);

    public ActiveSkillPreset? weaponSkillPreset
        => ActiveSkillPreset.Instance.GetLevelUpPreset(sbPreset.weaponSkill, sabrel?.WeaponSkillLevel ?? MaxSkillLevel);

    public ActiveSkillPreset? ultSkillPreset
        => ActiveSkillPreset.Instance.GetLevelUpPreset(sbPreset.ultimateSkill, sabrel?.UltimateSkillLevel ?? MaxSkillLevel);

    /// <summary>Texts of health, attack, defence, critical, range and weight, in this order. For an owned unit they include the bonuses.</summary>
    public string[] SixAttributes => sabrel is { } unit
        ?
        [
            Detail(MathF.Max(Tools.GetBasic_MaxHp(unit), 1), Tools.GetTotal_MaxHp(unit)),
            Detail(MathF.Max(Tools.GetBasic_Atk(unit), 1), Tools.GetTotal_Atk(unit)),
            Detail(MathF.Max(Tools.GetBasic_Def(unit), 1), Tools.GetTotal_Def(unit)),
            Percent(Detail(MathF.Max(Tools.GetBasic_Cri(unit), 1), Tools.GetTotal_Cri(unit))),
            Detail(MathF.Max(Tools.GetBasic_Rng(unit), 0), Tools.GetTotal_Rng(unit)),
            Detail(MathF.Max(Tools.GetBasic_Weight(unit), 1), Tools.GetTotal_Weight(unit), isWeight: true),
        ]
        : [$"{sbPreset.hp[^1]}", $"{sbPreset.atk[^1]}", $"{sbPreset.def[^1]}", Percent($"{sbPreset.cri[^1]}"), $"{sbPreset.rng}", $"{sbPreset.weight}"];

    /// <summary>
    /// A character without an illustration entry, or one without a history, gives an empty text
    /// instead of null.
    /// </summary>
    public string story => IllustrationSabrelPreset.Instance.Find(sbPreset.ID)?.history ?? "";

    public string likedGifts => CombineGiftArray(sbPreset.favoriteGifts, "、", "無");

    public string dislikedGifts => CombineGiftArray(sbPreset.dislikedGifts, "、", "無");

    /// <summary>
    /// An ID without a table row yields null, which string.Join treats as empty text, so its
    /// separator stays: names A, unknown, B with "," give "A,,B".
    /// </summary>
    public static string CombineGiftArray(int[] gifts, string separator, string otherwise)
        => gifts.Length == 0 ? otherwise : string.Join(separator, gifts.Select(static gift => SubtypePreset.Instance.Find(gift)?.name));

    static string Detail(float basic, float total, bool isWeight = false) => Tools.CombineDetailText(basic, total, isWeight);

    static string Percent(string text) => Tools.ReplaceCritcalNumbersWithPercentage(text);
}
