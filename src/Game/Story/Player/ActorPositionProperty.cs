namespace Kelto;

/// <summary>A place on the stage of a story, with the still or living picture of whoever stands there.</summary>
public sealed class ActorPositionProperty : Component
{
    /// <summary>A living picture comes out of the shadow, and into the light when she speaks.</summary>
    const float LightSeconds = 0.15f;

    const float StepSeconds = 0.5f;

    /// <summary>Where the ground ends in paintings of places, over the middle of her place, and how far above it the eyes are of somebody in her own size.</summary>
    const float Horizon = 84, EyesAboveHorizon = 264;

    static readonly Color shadow = Color.Parse("#2a2140");

    [Authored] public Image cgImage = null!;
    [Authored] public SceneObject spineParent = null!;
    [Authored] public Canvas m_canvas = null!;

    /// <summary>What is drawn behind her where the place has a light there.</summary>
    [Authored] public Material backlight = null!;

    [Authored] public Material onStage = null!;

    /// <summary>Whoever stands here looks to the right, toward the others.</summary>
    [Authored] public bool looksRight;

    readonly Latest still = new();
    Vector3 originalLocalPosition, offset, scale = Vector3.One, livingScale;
    float eyeHeight;
    string drawing = "", mood = "";

    public SpineObj? spineObj { get; private set; }

    /// <summary>Who was shown here last.</summary>
    public string lastCgName { get; set; } = "";

    bool IsAlive => spineObj.OrNull()?.Object.ActiveSelf == true;

    Countenance? Face => spineObj.OrNull()?.Get<Countenance>();

    /// <summary>Whether she is here already, perhaps in another mood.</summary>
    public bool Has(string i_cgName) => i_cgName != "" && (i_cgName == lastCgName || IsAlive && i_cgName.StartsWith(drawing, StringComparison.Ordinal));

    public void Initialize() => (originalLocalPosition, livingScale) = (Transform.LocalPosition, spineParent.Transform.LocalScale);

    /// <summary>The same woman in another mood stays where she is and changes her face.</summary>
    /// <param name="i_drawing">The name of her pictures, with which that of the mood begins.</param>
    public void SetSpine(SceneObject i_template, string i_cgName, string i_drawing, int i_sortOrder)
    {
        still.Drop();
        cgImage.Enabled = false;
        var isNew = spineObj == null || drawing != i_drawing;
        if (isNew)
        {
            spineObj.OrNull()?.Release();
            spineObj = SpineTools.CreateSpineObj(i_template, i_sortOrder, spineParent);
            spineObj.Add<Countenance>().IsAtEase = true;
            eyeHeight = spineObj.EyesFrom(spineParent.Transform).Y;
            spineObj.GetBelow<PuppetRenderer>()!.SharedMaterial = onStage;
            spineObj.LightFromBehind(backlight, originalLocalPosition.X);
        }
        var wasThere = !isNew && IsAlive && Object.ActiveSelf;
        (lastCgName, drawing, mood) = (i_cgName, i_drawing, i_cgName[i_drawing.Length..].TrimStart('_'));
        spineObj!.Object.ActiveSelf = true;
        if (!wasThere)
        {
            spineObj.SetSkeletonColor(shadow);
            Stand(1, 0, seconds: 0);
        }
        Face!.Turn(mood, looksRight, atOnce: !wasThere);
    }

    public async Task SetImage(string i_cgName, ReleaseMode i_mode)
    {
        if (spineObj is { IsDestroyed: false } portrait) portrait.Object.ActiveSelf = false;
        await still.Take(AddressableTools.LoadAssetSpriteAsync(i_cgName, i_mode), sprite => (cgImage.Sprite, cgImage.Enabled) = (sprite, true));
    }

    /// <summary>Turns whoever stands here toward somebody else.</summary>
    public void Look(bool toRight)
    {
        looksRight = toRight;
        if (IsAlive) Face!.Turn(mood, toRight, atOnce: false);
    }

    /// <summary>Whoever is farther away is smaller, and lower against the place behind her.</summary>
    /// <param name="size">1 is her own size.</param>
    /// <param name="aside">How far she has stepped to the right.</param>
    public void Stand(float size, float aside, float seconds = StepSeconds)
    {
        var living = livingScale * size;
        spineParent.Transform.ScaleTo(living, seconds).With(Ease.OutCubic);
        spineParent.Transform.MoveTo(new Vector3(aside, Horizon + EyesAboveHorizon * size - eyeHeight * living.Y, 0), seconds).With(Ease.OutCubic);
        cgImage.Transform.ScaleTo(new Vector3(size), seconds).With(Ease.OutCubic);
    }

    public void Speak(bool isSpeaking)
    {
        if (IsAlive) Face!.Speak(isSpeaking);
    }

    /// <summary>Nobody stands here, nor is anybody on the way.</summary>
    public void Clear()
    {
        still.Drop();
        Tweens.Stop(cgImage);
        spineObj.OrNull()?.Release();
        (spineObj, cgImage.Sprite, lastCgName, drawing, mood) = (null, null, "", "", "");
        Object.ActiveSelf = false;
        ResetOffsetScaleToOriginal();
    }

    public void SetOrder(int i_order)
    {
        if (IsAlive) spineObj!.SetSortOrder(i_order);
        else m_canvas.Order = i_order;
    }

    public void SetOffsetScale(Vector3 i_offset, Vector3 i_scale)
    {
        (offset, scale) = (i_offset, i_scale);
        ResetOffsetScale();
    }

    public void ResetOffsetScale() => (Transform.LocalPosition, Transform.LocalScale) = (originalLocalPosition + offset, scale);

    public void ResetOffsetScaleToOriginal() => (Transform.LocalPosition, Transform.LocalScale) = (originalLocalPosition, Vector3.One);

    /// <summary>A still picture that fades in goes on doing so in the new colour.</summary>
    public void SetColor(Color i_color, Action? i_onDone)
    {
        cgImage.Color = Tweens.IsPlaying(cgImage) ? i_color with { A = cgImage.Alpha } : i_color;
        if (spineObj.OrNull()?.skeletionAnimation is { } puppet) Tweens.Drive(puppet, "color", () => puppet.Color, color => puppet.Color = color, i_color, LightSeconds);
        i_onDone?.Invoke();
    }

    public void FadeIn(float duration)
    {
        cgImage.Alpha = 0;
        cgImage.FadeTo(1, duration);
    }
}
