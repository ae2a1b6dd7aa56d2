namespace Kelto.MainScene;

/// <summary>A soul stone, its effects and the companion to whom it belongs.</summary>
/// <param name="isGreat">True if the stone has the stronger effect of a great success.</param>
public sealed record SoulStoneInfo(int presetId, bool isGreat = false)
{
    public SoulStonePreset Row => SoulStonePreset.Instance.DictID[presetId];

    public SabrelPreset? Owner => Array.Find(SabrelPreset.Instance.Datas, row => row.SoulStone == presetId);

    public int quantity => User.ItemNetwork.GetItemQuantity(presetId);

    public int cost => Row.cost;

    public string skillTip => GetDescription(Row.skillId);

    public string gSkillTip => GetDescription(Row.gSkillId);

    /// <summary>Description of the stone's effect.</summary>
    public string Effect => isGreat ? gSkillTip : skillTip;

    public bool HasEnough() => quantity >= cost;

    public bool IsUsableBy(SabrelPreset unit)
        => ReformContentsPreset.Instance.Find(isGreat ? Row.gSkillId : Row.skillId) is { } effect && SoulFusionTools.IsMatch(effect, unit);

    /// <summary>Returns the soul stones in the slots of a unit; null for an empty slot.</summary>
    public static SoulStoneInfo?[] GetFused(Sabrel unit)
        => [.. unit.SoulFusionArray.Zip(unit.SoulFusionStatusArray, static (stone, status) => stone == 0 ? null : new SoulStoneInfo(stone, status == 1))];

    static string GetDescription(int effect) => ReformContentsPreset.Instance.Find(effect)?.tip ?? "";
}
