namespace Kelto.MainScene;

/// <summary>What a member does for a formation.</summary>
public sealed class FormationInfo : Component
{
    [Authored] public Image CharacterImage = null!;
    [Authored] public Text title = null!, Info = null!;

    readonly Latest portrait = new();

    public void SetData(int presetID)
    {
        var row = SabrelPreset.Instance.DictID[presetID];
        (title.Value, Info.Value) = (row.name, UtilityPreset.Instance.GetSbAllFormationInfo(presetID));
        portrait.Take(AddressableTools.LoadAssetSpriteAsync(row.battle_SImage, ReleaseMode.Default), sprite => CharacterImage.Sprite = sprite).Forget();
    }
}
