namespace Kelto;

/// <summary>Picture of a round paper window in a wall, with a reward behind it. While the window is closed, only the shadow of the reward is visible.</summary>
public sealed class SpoilWindow : Component
{
    const float HalfWidth = 80, SlideSeconds = 0.16f, GapWidth = 120, CountSeconds = 0.4f;
    const float MaxTilt = 3;

    /// <summary>Colours of the light for rarity 0 to 5.</summary>
    static readonly Color[] lights =
    [
        Color.Parse("#e8dcc8"), Color.Parse("#a9ecd2"), Color.Parse("#a9ecd2"), Color.Parse("#9fd0ff"), Color.Parse("#d9a8ff"), Color.Parse("#ffd77a"),
    ];

    static readonly float[] glowSizes = [0, 0, 0, 250, 300, 380], glowStrengths = [0, 0, 0, 0.45f, 0.75f, 0.9f];

    /// <summary>Light on the wall around the window. It is drawn behind all windows.</summary>
    [Authored] public SceneObject light = null!;
    [Authored] public Image glow = null!, burst = null!;
    [Authored] public Image FrameImage = null!, Spoil = null!;
    [Authored] public Text Quantity = null!, label = null!;
    [Authored] public SceneObject rewardRoot = null!, caption = null!, closedWindow = null!;
    [Authored] public Image paper = null!, shadow = null!, gapLight = null!;
    [Authored] public RectTransform leftHalf = null!, rightHalf = null!;

    /// <summary>Flashes behind rewards with rarity 4 and 5.</summary>
    [Authored] public Sprite rareBurst = null!, rarestBurst = null!;

    int count;

    /// <summary>Rarity of the reward, from 0 to 5.</summary>
    public int Rarity { get; private set; }

    public bool IsOpen { get; private set; }

    public void Show(SpoilData data)
    {
        Rarity = Math.Clamp(data.rarity, 0, lights.Length - 1);
        FrameImage.Sprite = GameManager.GetInstance()?.UISystem.GetItemSlotRarityBGSprite(Rarity);
        Spoil.Sprite = shadow.Sprite = data.icon;
        (count, label.Value) = (data.count, data.name);
        paper.Color = gapLight.Color = glow.Color = lights[Rarity];
        burst.Sprite = Rarity >= lights.Length - 1 ? rarestBurst : rareBurst;
        rewardRoot.ActiveSelf = caption.ActiveSelf = glow.Object.ActiveSelf = burst.Object.ActiveSelf = gapLight.Object.ActiveSelf = false;
        Object.ActiveSelf = false;
    }

    /// <summary>Shows the closed window and fades in the light behind its paper.</summary>
    public void LightUp()
    {
        Object.ActiveSelf = true;
        paper.Alpha = 0.35f;
        paper.FadeTo(1, 0.15f);
        Transform.LocalScale *= 0.72f;
        Transform.ScaleTo(Transform.LocalScale / 0.72f, 0.15f).With(Ease.OutBack);
    }

    /// <summary>Announces a rare reward behind the closed window: the gap between the two halves of the window becomes wider and lets light through.</summary>
    /// <param name="seconds">Duration of the animation.</param>
    /// <param name="growth">Scale of the window at the end. If it is above 1, the window also shakes.</param>
    public void AnimateClosed(float seconds, float growth)
    {
        gapLight.Object.ActiveSelf = true;
        gapLight.Rect.Width = GapWidth / 5;
        gapLight.Rect.ResizeTo(gapLight.Rect.SizeOffset with { X = GapWidth }, seconds).With(Ease.InQuad);
        if (growth <= 1) return;
        closedWindow.Transform.ScaleTo(growth, seconds).With(Ease.InQuad);
        Tweens.Value(0, 1, seconds, fraction => closedWindow.Transform.LocalAngles = new Vector3(0, 0, MaxTilt * fraction * MathF.Sin(60 * fraction * fraction))).With(Ease.Linear).For(closedWindow);
    }

    /// <summary>Slides the window open and shows the reward. Does nothing if the window is already open.</summary>
    /// <param name="seconds">Duration of the animation.</param>
    public void Open(float seconds = SlideSeconds)
    {
        if (IsOpen) return;
        IsOpen = true;
        Tweens.Stop(closedWindow);
        Tweens.Stop(closedWindow.Transform);
        (closedWindow.Transform.LocalScale, closedWindow.Transform.LocalAngles) = (Vector3.One, Vector3.Zero);
        Object.ActiveSelf = rewardRoot.ActiveSelf = true;
        paper.Object.ActiveSelf = shadow.Object.ActiveSelf = gapLight.Object.ActiveSelf = false;
        Quantity.CountTo(1, count, CountSeconds);
        leftHalf.SlideXTo(-HalfWidth, seconds).With(Ease.OutCubic);
        rightHalf.SlideXTo(HalfWidth, seconds).With(Ease.OutCubic).Then(() =>
        {
            closedWindow.ActiveSelf = false;
            caption.ActiveSelf = label.Value != "";
        });
        if (glowSizes[Rarity] == 0) return;
        glow.Object.ActiveSelf = true;
        glow.Rect.Size = new Vector2(glowSizes[Rarity]);
        glow.Alpha = 0;
        glow.FadeTo(glowStrengths[Rarity], seconds);
    }

    /// <summary>Opens the window of a rare reward with a flash behind it.</summary>
    /// <param name="size">Size of the flash, in UI units.</param>
    public void BurstOpen(float size)
    {
        Open();
        burst.Object.ActiveSelf = true;
        burst.Rect.Size = new Vector2(size);
        burst.Transform.LocalScale = new Vector3(0.6f);
        burst.Transform.ScaleTo(1, 0.2f).With(Ease.OutCubic);
        burst.Alpha = 1;
        burst.FadeTo(0.6f, 0.5f).After(0.1f);
        rewardRoot.Transform.LocalScale = new Vector3(1.25f);
        rewardRoot.Transform.ScaleTo(1, 0.25f).With(Ease.InCubic);
    }
}
