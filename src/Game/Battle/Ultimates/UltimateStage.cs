namespace Kelto.BattleScene;

/// <summary>Hides the panels and the attacker's status effects during an ultimate. <see cref="Dispose"/> shows them again.</summary>
sealed class UltimateStage : IDisposable
{
    readonly SceneObject? panels = BattleManager.GetInstance()!.Object.Child("UICamera");
    readonly SceneObject model;
    readonly SceneObject? cutIn;
    readonly List<Renderer> effectRenderers;
    readonly int layer;
    readonly Task loading;
    bool isOpen;

    public UltimateStage(Character actor)
    {
        (model, cutIn, effectRenderers) = (actor.Appearance.SceneObject!, actor.Appearance.UltimateSkillCut, actor.Appearance.States.Renderers);
        (layer, loading) = (model.Layer, cutIn is null ? Task.CompletedTask : Assets.DecodeTextures(cutIn));
        panels?.ActiveSelf = false;
        foreach (var sign in effectRenderers) sign.Enabled = false;
    }

    /// <summary>True when the full-screen picture of the ultimate is loaded and can be shown.</summary>
    public bool IsReady => loading.IsCompleted;

    public void HideActor() => model.SetLayer(Layers.GetIndex("Ignore Render"));

    public void ShowActor() => model.OrNull()?.SetLayer(layer);

    /// <summary>Shows the panels and the attacker again after the hit. The attacker's status effects stay hidden until <see cref="Dispose"/>.</summary>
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
        if (cutIn is not null) Assets.DropDecodedTextures(cutIn);
        foreach (var sign in effectRenderers) sign.OrNull()?.Enabled = true;
    }
}
