/*
 * Fills the details of one accessory: its card, progress, values and up to two effects. SetupUI
 * does all the work on each call: it scales most values by ElementFactor, turns them into coloured
 * text with FormatChange, and then hides the values that are zero. The pair effect is worked out
 * separately, so it is shown for whichever unit wears the accessory.
 */
namespace Kelto;

/// <summary>Name, level and effects of an accessory.</summary>
public sealed class InfoBoxBasicUI : Component
{
    const string Better = "#99FF00", Worse = "#E21B14";

    [Authored] public AccessorySlot accessorySlot = null!;
    [Authored] public Image expMask = null!, pairFace = null!;
    [Authored] public Text infoNameText = null!, infoLevelText = null!;
    [Authored] public Text infoAttrHpText = null!, infoAttrAtkText = null!, infoAttrDefText = null!, infoAttrWeightText = null!, infoAttrRngText = null!;
    [Authored] public Text infoAttrAgiText = null!, infoAttrDexText = null!, infoAttrCriText = null!, infoAttrBlcText = null!, infoAttrTanText = null!;

    /// <summary>Effect of the accessory on every unit.</summary>
    [Authored] public Text infoEffectText = null!;

    /// <summary>Additional effect on the unit for which the accessory was made.</summary>
    [Authored] public Text infoPairEffectText = null!;

    readonly LatestLoad portrait = new();

    /// <param name="sbID">The unit for which the accessory is shown, because some effects depend on its element; 0 for none.</param>
    public void SetupUI(Accessory accessory, long sbID)
    {
        var row = AccessoryPreset.Instance.DictID[accessory.PresetID];
        accessorySlot.UpdateData(accessory).Forget();
        accessorySlot.SetLock(false);
        accessorySlot.SetNameActive(false);
        expMask.FillAmount = GetExpFraction(accessory, row.rarity);
        (infoNameText.Value, infoLevelText.Value) = (row.name, $"{Tools.GetSystemText(SystemText.Level)} {accessory.Level + 1}");

        var factor = ElementFactor(row, sbID);
        infoAttrHpText.Value = Scaled(accessory.Hp);
        infoAttrAtkText.Value = Scaled(accessory.Atk);
        infoAttrDefText.Value = Scaled(accessory.Def);
        infoAttrAgiText.Value = Scaled(accessory.Agi);
        infoAttrDexText.Value = Scaled(accessory.Dex);
        infoAttrCriText.Value = Tools.ReplaceCritcalNumbersWithPercentage(Scaled(accessory.Cri));
        infoAttrBlcText.Value = Scaled(accessory.Blc);
        // These three values are shown as stored, without the element factor. For the weight the
        // two colours are swapped, so that an increase is marked as worse.
        infoAttrRngText.Value = FormatChange(accessory.CounterRng, Better, Worse);
        infoAttrTanText.Value = FormatChange(accessory.Tan, Better, Worse);
        infoAttrWeightText.Value = FormatChange(accessory.Weight, Worse, Better);
        Text[] values =
        [
            infoAttrHpText, infoAttrAtkText, infoAttrDefText, infoAttrAgiText, infoAttrDexText,
            infoAttrCriText, infoAttrBlcText, infoAttrRngText, infoAttrTanText, infoAttrWeightText,
        ];
        // FormatChange returns a bare 0 for zero and starts other values with a colour tag, so the
        // first character decides whether the parent of the text is visible. A change to that
        // format must keep this test working.
        foreach (var value in values) value.Object.Parent!.ActiveSelf = !value.Value.StartsWith('0');

        ShowEffect(infoEffectText, accessory.Buff, "");
        // The pair effect is set on a temporary accessory of the same level, with the paired
        // unit's ID. This leaves the given accessory unchanged and makes the result independent of
        // sbID.
        var withPair = new Accessory { Level = accessory.Level };
        withPair.SetPairBuff(row, row.pairCharacterID);
        ShowEffect(infoPairEffectText, withPair.PairBuff, $"<color=#f0d79c>{SabrelPreset.Instance.Find(row.pairCharacterID)?.name}佩戴</color>\n");
        if (withPair.PairBuff != 0) portrait.Run(SabrelPreset.Instance.GetSmallIconSprite(row.pairCharacterID), sprite => pairFace.Sprite = sprite).Forget();

        // The product is rounded before it is formatted: 15 with a factor of 1.2 becomes +18. A
        // small value that rounds to 0 is hidden like a true zero.
        string Scaled(int value) => FormatChange((int)MathF.Round(value * factor), Better, Worse);
    }

    /// <summary>Returns the factor for most values of an accessory on a unit, which depends on their elements. Without a unit it is 1.</summary>
    public static float ElementFactor(AccessoryPreset row, long sbID)
    {
        // Without a user network, or with an ID that is not among the player's units, the lookup
        // below uses preset 0. The factor is 1 if no row is found.
        var unit = UserNetwork.GetInstance()?.SabrelNetwork.SabrelDict.GetValueOrDefault(sbID);
        return SabrelPreset.Instance.Find(unit?.PresetID ?? 0) is { } unitRow ? Tools.GetFiveElementAddition(unitRow.Element, row.fiveElements) : 1;
    }

    static float GetExpFraction(Accessory accessory, int rarity)
    {
        // At the highest level there is no next step to measure against, so the bar is full.
        if (accessory.Level >= ConstData.ACCESSORY_MAX_LEVEL) return 1;
        var steps = AccessoryExpToLvPreset.Instance;
        // Exp is a running total, so the total at which the current level began is subtracted. If
        // the table has 100 and 250 for levels 0 and 1, an accessory of level 1 with 160 gives
        // (160 - 100) / (250 - 100) = 0.4. Level 0 has no earlier entry and starts at 0.
        var levelStart = accessory.Level == 0 ? 0 : steps.GetExpWithRarity(rarity, accessory.Level - 1);
        return (float)(accessory.Exp - levelStart) / (steps.GetExpWithRarity(rarity, accessory.Level) - levelStart);
    }

    static string FormatChange(int value, string more, string less) => value switch
    {
        0 => "0",
        > 0 => $"<color={more}>+{value}</color>",
        _ => $"<color={less}>{value}</color>",
    };

    static void ShowEffect(Text text, int utility, string who)
    {
        // Both 0 and an ID without a row hide the parent of the text.
        var row = utility == 0 ? null : UtilityPreset.Instance.Find(utility);
        text.Object.Parent!.ActiveSelf = row is not null;
        text.Value = who + row?.tip;
    }
}
