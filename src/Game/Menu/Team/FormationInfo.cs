namespace Kelto.MainScene;

/// <summary>What a member does for a formation.</summary>
public sealed class FormationInfo : Component
{
    [Authored] public Image CharacterImage = null!;

    // Her name and effects stand only in the list.
    [Authored] public Text? title, Info;

    readonly Latest portrait = new();

    public void SetData(int presetID)
    {
        var row = SabrelPreset.Instance.DictID[presetID];
        title?.Value = row.name;
        Info?.Value = UtilityPreset.Instance.GetSbAllFormationInfo(presetID);
        portrait.Take(AddressableTools.LoadAssetSpriteAsync(row.battle_SImage), sprite => CharacterImage.Sprite = sprite).Forget();
    }
}
