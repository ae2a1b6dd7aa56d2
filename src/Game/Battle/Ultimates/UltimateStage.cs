namespace Kelto.BattleScene;

/// <summary>Hides the panels and the attacker's status effects during an ultimate. <see cref="Dispose"/> shows them again.</summary>
sealed class UltimateStage : IDisposable
{
    readonly SceneObject? panels = BattleManager.GetInstance()!.Object.Child("UICamera");
    readonly SceneObject body;
    readonly SceneObject? picture;
    readonly List<Renderer> signs;
    readonly int layer;
    readonly Task ready;
    bool isOpen;

    public UltimateStage(Character actor)
    {
        (body, picture, signs) = (actor.Appearance.SceneObject!, actor.Appearance.UltimateSkillCut, actor.Appearance.States.Renderers);
        (layer, ready) = (body.Layer, picture is null ? Task.CompletedTask : Assets.DecodeTextures(picture));
        panels?.ActiveSelf = false;
        foreach (var sign in signs) sign.Enabled = false;
    }

    /// <summary>True when the cut-in can be shown.</summary>
    public bool IsReady => ready.IsCompleted;

    public void HideActor() => body.SetLayer(Layers.GetIndex("Ignore Render"));

    public void ShowActor() => body.OrNull()?.SetLayer(layer);

    /// <summary>Shows the panels again when the ultimate has hit. The status effects appear together with the attacker.</summary>
    public void Open()
    {
        if (isOpen) return;
        isOpen = true;
        Core.GetSystem<BattleCameraSystem>()?.EndCloseUp();
        ShowActor();
        panels.OrNull()?.ActiveSelf = true;
    }

    public void Dispose()
    {
        Open();
        if (picture is not null) Assets.DropDecodedTextures(picture);
        foreach (var sign in signs) sign.OrNull()?.Enabled = true;
    }
}
