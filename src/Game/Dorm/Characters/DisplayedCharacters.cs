namespace Kelto.DormScene;

/// <summary>
/// Shows the residents of the selected room side by side, in the screen that lists all rooms. <see cref="DormCharacterModelSystem"/> places their models.
/// </summary>
public sealed class DisplayedCharacters : Component, IPointerClick
{
    const int SlotCount = 5;

    [Authored] public RawImage picture = null!;

    Camera camera = null!;

    /// <summary>Runs when the player taps a character. Receives the ID of the unit.</summary>
    public Action<long>? Clicked { get; set; }

    public void OnPointerClick(PointerEvent pointer)
    {
        var cards = Core.GetSystem<DormCharacterModelSystem>()!.curDisplayedCharacterList;
        if (picture.Rect.ScreenToLocal(pointer.Position, Canvas.Above(Transform)!.ViewCamera) is not { } point) return;
        var slot = (int)((point.X - picture.Rect.Rect.Min.X) / picture.Rect.Rect.Width * SlotCount);
        if (cards.ElementAtOrDefault(slot) is { } card) Clicked?.Invoke(card.CharacterFlowID);
    }

    protected override void OnCreated()
    {
        camera = Scenes.FindObject("Cameras/DisplayedCharacterCamera")!.Get<Camera>()!;
        camera.GlobalOverrides = FigureStage.Light;
    }

    protected override void OnEnabled() => camera.Enabled = true;

    protected override void OnUpdate()
    {
        var size = picture.Rect.Rect.Size * Canvas.Above(Transform)!.Root.Scale;
        var (width, height) = (Math.Max(1, (int)size.X), Math.Max(1, (int)size.Y));
        if (camera.Target is { } target && (target.Width, target.Height) == (width, height)) return;
        camera.Target?.Destroy();
        picture.Picture = camera.Target = new RenderTexture("Companions", width, height);
    }

    protected override void OnDisabled() => camera.OrNull()?.Enabled = false;

    protected override void OnDestroyed() => camera.OrNull()?.Target?.Destroy();
}
