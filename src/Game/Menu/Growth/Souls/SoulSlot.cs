namespace Kelto.MainScene;

/// <summary>A place for a soul stone, with the face of the companion who gave it, and a line that says what it does.</summary>
public sealed class SoulSlot : Component
{
    [Authored] public Button equipBtn = null!;
    [Authored] public Image ring = null!, iconImage = null!;
    [Authored] public SceneObject emptyPlus = null!;
    [Authored] public Sprite usedSprite = null!, unusedSprite = null!;

    readonly Latest picture = new();

    public void Show(SoulStoneInfo? stone)
    {
        ring.Sprite = stone is null ? unusedSprite : usedSprite;
        emptyPlus.ActiveSelf = stone is null;
        iconImage.Object.ActiveSelf = stone is not null;
        if (stone is null) picture.Drop();
        else picture.Take(AddressableTools.LoadAssetSpriteAsync(stone.Owner?.battle_SImage, ReleaseMode.Default), sprite => iconImage.Sprite = sprite).Forget();
    }
}
