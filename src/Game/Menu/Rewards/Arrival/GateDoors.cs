namespace Kelto;

/// <summary>The great gate with a moon window of paper, on which one sees the light of her element and her shadow.</summary>
public sealed class GateDoors : Component
{
    const float LeafWidth = 960;

    [Authored] public Image paper = null!, stillShadow = null!;
    [Authored] public RawImage shadow = null!;
    [Authored] public RectTransform her = null!, leftLeaf = null!, rightLeaf = null!;

    /// <summary>The halves of the paper that go with the leaves.</summary>
    [Authored] public Image[] halves = null!;
    [Authored] public SceneObject behind = null!;

    FullBodyPicture? body;

    public void Prepare(GetSabrelData unit, Color light, FullBodyPicture picture)
    {
        body = picture;
        stillShadow.Sprite = picture.still.Sprite;
        stillShadow.Object.ActiveSelf = picture.still.Object.ActiveSelf;
        paper.Color = light with { A = 0 };
        foreach (var half in halves) (half.Color, half.Object.ActiveSelf) = (light, false);
        Stand(0.4f, 0, 0);
    }

    /// <summary>Water rises, earth settles from above, metal comes in a ring, fire flickers, wood simply grows light.</summary>
    public void Light(FiveElements element, float seconds)
    {
        var fade = seconds;
        if (element is FiveElements.Water or FiveElements.Earth)
        {
            (paper.Kind, paper.FillDirection, paper.FillAmount) = (ImageKind.Filled, element == FiveElements.Water ? FillDirection.Up : FillDirection.Down, 0);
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
            Tweens.Value(0, 1, seconds, share => paper.Alpha = share * (0.8f + 0.2f * MathF.Sin(share * 40))).With(Ease.Linear).For(paper);
        else paper.FadeTo(1, fade);
    }

    /// <summary>How near she is, from far away at 0.4 to close behind the paper at 1.</summary>
    public void Stand(float nearness, float darkness, float seconds)
    {
        her.ScaleTo(1.183f * nearness, seconds);
        her.SlideTo(new Vector2(-24, 70 - 358 * nearness), seconds);
        shadow.FadeTo(darkness, seconds);
        stillShadow.FadeTo(darkness, seconds);
    }

    public void SlideApart(float seconds)
    {
        paper.Object.ActiveSelf = her.Object.ActiveSelf = behind.ActiveSelf = false;
        foreach (var half in halves) half.Object.ActiveSelf = true;
        leftLeaf.SlideXTo(-LeafWidth, seconds).With(Ease.InQuad);
        rightLeaf.SlideXTo(LeafWidth, seconds).With(Ease.InQuad);
    }

    // The living picture is drawn anew in every frame, and sometimes into another texture.
    protected override void OnLateUpdate()
    {
        if (body != null) shadow.Picture = body.living.Get<RawImage>()?.Picture;
    }
}
