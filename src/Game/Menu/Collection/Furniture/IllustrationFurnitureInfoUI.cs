using Kelto.DormScene;
using Item = Kelto.DormScene.Items.Item;

namespace Kelto.MainScene;

/// <summary>A piece of furniture taken in the hand: it turns under the finger, and beside it stands what there is to know of it.</summary>
public sealed class IllustrationFurnitureInfoUI : Component
{
    const int Decoration = 1, FirstMainType = 5118;

    [Authored] public Button m_closeButton = null!;

    /// <summary>What is seen with a piece, and without any.</summary>
    [Authored] public SceneObject shown = null!, hint = null!;
    [Authored] public FigureView figure = null!;
    [Authored] public Image modelImage = null!;
    [Authored] public SceneObject turnHint = null!, interactImageGO = null!, occupyGO = null!;
    [Authored] public Text nameText = null!, ownText = null!, themeText = null!, typeText = null!, gorgeousText = null!, occupyText = null!, introText = null!;

    readonly Latest icon = new(), template = new();

    public void ShowUI(FurniturePreset preset)
    {
        (shown.ActiveSelf, hint.ActiveSelf) = (true, false);
        (nameText.Value, introText.Value) = (preset.name, preset.instruction);
        ownText.Value = $"{Tools.GetSystemText(SystemText.OwnedQuantity)}: {UserNetwork.GetInstance()!.DormNetwork.ItemOwned.GetValueOrDefault(preset.ID)}";
        (themeText.Value, typeText.Value, gorgeousText.Value) = (FurnitureThemePreset.Instance.Find(preset.theme)?.name ?? "無", TypeOf(preset), $"{preset.gorgeous}");
        interactImageGO.ActiveSelf = preset.interactable;
        modelImage.Alpha = 0;
        icon.Take(AddressableTools.LoadAssetSpriteAsync(preset.icon, ReleaseMode.Default), sprite => modelImage.Sprite = sprite).Forget();
        template.Take(ShowModel(preset), ShowSize).Forget();
    }

    public void HideUI()
    {
        template.Drop();
        figure.Hide();
        (shown.ActiveSelf, hint.ActiveSelf) = (false, true);
    }

    /// <summary>Floors, walls and views are no figures, so they stay pictures.</summary>
    async Task<(bool IsFigure, Cell? Size)> ShowModel(FurniturePreset preset)
    {
        var key = $"{preset.prefab}.prefab";
        if (preset.typeMain == Decoration) figure.Hide();
        var isFigure = preset.typeMain != Decoration && await figure.ShowThing(key);
        return (isFigure, (await AddressableTools.LoadAssetAsync<SceneObject>(key, ReleaseMode.Default))?.Get<Item>()?.dimensions);
    }

    void ShowSize((bool IsFigure, Cell? Size) found)
    {
        turnHint.ActiveSelf = found.IsFigure;
        modelImage.Alpha = found.IsFigure ? 0 : 1;
        occupyGO.ActiveSelf = found.Size is not null;
        occupyText.Value = $"{found.Size?.X}X{found.Size?.Y} 格";
    }

    static string TypeOf(FurniturePreset preset)
        => $"{SystemTextPreset.Instance.Find(FirstMainType - 1 + preset.typeMain)?.text}/{((FurnitureTypeSub)preset.typeSub).Text}";
}
