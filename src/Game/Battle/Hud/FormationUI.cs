/*
 * Writes a formation's name on a plate at once, adds its picture when that has loaded, and hides
 * the panel again by itself.
 */
namespace Kelto.BattleScene;

/// <summary>Calls out the name of a formation.</summary>
public sealed class FormationUI : BattlePanel
{
    const float Seconds = 1.6f, FadeSeconds = 0.3f;

    readonly Latest sign = new();

    public override async Task Initialize(SceneObject uiCanvas)
    {
        await base.Initialize(uiCanvas);
        Hide(false);
    }

    public void Announce(FormationPreset row)
    {
        rootUI!.Child("Plate/Name")!.Get<Text>()!.Value = row.name;
        sign.Take(AddressableTools.LoadAssetSpriteAsync(row.cutIn, ReleaseMode.Default), sprite => rootUI.Child("Plate/Sign")!.Get<Image>()!.Sprite = sprite).Forget();
        Show(true);
        var group = rootUI.GetOrAdd<Group>();
        // The fade begins after 1.6 seconds and takes 0.3, so the panel hides after about 1.9.
        group.FadeTo(0, FadeSeconds).After(Seconds).Then(() => Hide(false));
    }
}
