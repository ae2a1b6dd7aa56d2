namespace Kelto.MainScene;

/// <summary>Shows a team member's portrait and, in the list, the name and formation effects.</summary>
public sealed class FormationInfo : Component
{
    [Authored] public Image CharacterImage = null!;

    // Null for the portraits in the formation diagram, which have no text.
    [Authored] public Text? title, Info;

    readonly LatestLoad portrait = new();

    public void SetData(int presetID)
    {
        var row = SabrelPreset.Instance.DictID[presetID];
        title?.Value = row.name;
        Info?.Value = UtilityPreset.Instance.GetSbAllFormationInfo(presetID);
        portrait.Run(AddressableTools.LoadAssetSpriteAsync(row.battle_SImage), sprite => CharacterImage.Sprite = sprite).Forget();
    }
}
