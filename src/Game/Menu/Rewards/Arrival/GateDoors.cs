namespace Kelto;

/// <summary>Two doors with a round paper window. The window shows the light of the unit's element and the unit's shadow.</summary>
public sealed class GateDoors : Component
{
    const float DoorWidth = 960;

    [Authored] public Image paper = null!, stillShadow = null!;
    [Authored] public RawImage shadow = null!;
    [Authored] public RectTransform shadowRoot = null!, leftDoor = null!, rightDoor = null!;

    /// <summary>Halves of the paper window. They replace the whole window when the doors slide apart.</summary>
    [Authored] public Image[] halves = null!;
    [Authored] public SceneObject behind = null!;

    FullBodyPicture? portrait;

    public void Prepare(GetSabrelData unit, Color light, FullBodyPicture picture)
    {
        portrait = picture;
        stillShadow.Sprite = picture.staticImage.Sprite;
        stillShadow.Object.ActiveSelf = picture.staticImage.Object.ActiveSelf;
        paper.Color = light with { A = 0 };
        foreach (var half in halves) (half.Color, half.Object.ActiveSelf) = (light, false);
        MoveShadow(0.4f, 0, 0);
    }

    /// <summary>
    /// Fades in the light of the paper window. Each element has its own animation: water rises, earth sinks from above, metal grows from the centre, fire
    /// flickers and wood only fades in.
    /// </summary>
    public void ShowLight(FiveElements element, float seconds)
    {
        var fade = seconds;
        if (element is FiveElements.Water or FiveElements.Earth)
        {
            paper.Kind = ImageKind.Filled;
            paper.FillDirection = element == FiveElements.Water ? FillDirection.Up : FillDirection.Down;
            paper.FillAmount = 0;
            paper.FillTo(1, seconds).With(Ease.InOutSine);
            fade = 0.1f;
        }
        if (element == FiveElements.Metal)
        {
            paper.Transform.LocalScale = new Vector3(0.1f);
            paper.Transform.ScaleTo(1, seconds).With(Ease.OutCubic);
            fade = 0.1f;
        }
        if (element == FiveElements.Fire)
            Tweens.Value(0, 1, seconds, fraction => paper.Alpha = fraction * (0.8f + 0.2f * MathF.Sin(fraction * 40))).With(Ease.Linear).For(paper);
        else paper.FadeTo(1, fade);
    }

    /// <summary>Moves the unit's shadow.</summary>
    /// <param name="nearness">0.4 is far away, 1 is directly behind the paper.</param>
    /// <param name="darkness">Opacity of the shadow, from 0 to 1.</param>
    /// <param name="seconds">Duration of the movement.</param>
    public void MoveShadow(float nearness, float darkness, float seconds)
    {
        shadowRoot.ScaleTo(1.183f * nearness, seconds);
        shadowRoot.SlideTo(new Vector2(-24, 70 - 358 * nearness), seconds);
        shadow.FadeTo(darkness, seconds);
        stillShadow.FadeTo(darkness, seconds);
    }

    public void SlideApart(float seconds)
    {
        paper.Object.ActiveSelf = shadowRoot.Object.ActiveSelf = behind.ActiveSelf = false;
        foreach (var half in halves) half.Object.ActiveSelf = true;
        leftDoor.SlideXTo(-DoorWidth, seconds).With(Ease.InQuad);
        rightDoor.SlideXTo(DoorWidth, seconds).With(Ease.InQuad);
    }

    // The animated portrait sometimes changes its texture, so the shadow copies the current one in each frame.
    protected override void OnLateUpdate()
    {
        if (portrait.Exists()) shadow.Picture = portrait.animatedPortrait.Get<RawImage>()?.Picture;
    }
}
