namespace Kelto;

/// <summary>A place on the stage of a story, with the still or living picture of whoever stands there.</summary>
public sealed class ActorPositionProperty : Component
{
    const float LightSeconds = 0.25f;

    const float StepSeconds = 0.5f;

    /// <summary>Where the ground ends in paintings of places, over the middle of her place, and how far above it the eyes are of somebody in her own size.</summary>
    const float Horizon = 84, EyesAboveHorizon = 264;

    const float Recoil = 0.94f, RecoilSeconds = 0.12f, ReturnSeconds = 1.1f;

    /// <summary>How far from the side she comes.</summary>
    const float WayIn = 70;

    /// <summary>What is left of a strong mood after two lines of others: nobody laughs or marvels for as long as they talk.</summary>
    static readonly Dictionary<string, string> afterglow = new() { ["joy"] = "smile", ["grin"] = "smile", ["surprise"] = "" };

    static readonly HashSet<string> graveMoods = ["anger", "worry", "resolve", "ready"];

    [Authored] public Image cgImage = null!;
    [Authored] public RawImage living = null!;
    [Authored] public Canvas m_canvas = null!;
    [Authored] public Group group = null!;

    /// <summary>Whoever stands here looks to the right, toward the others or whoever speaks.</summary>
    [Authored] public bool looksRight;

    /// <summary>How large somebody is who listens here.</summary>
    [Authored] public float nearness = 1;

    readonly Latest still = new();
    Vector3 originalLocalPosition, offset, scale = Vector3.One, livingScale;
    float eyeHeight;
    string drawing = "", mood = "";
    int linesHeard;

    public SpineObj? spineObj { get; private set; }

    /// <summary>Who was shown here last.</summary>
    public string lastCgName { get; set; } = "";

    /// <summary>Foes are still pictures, and so wide that they stand behind everybody else.</summary>
    public bool IsAlive => spineObj.OrNull()?.Object.ActiveSelf == true;

    /// <summary>Nobody smiles at what she says now.</summary>
    public bool IsGrave => graveMoods.Contains(mood);

    Countenance? Face => spineObj.OrNull()?.Get<Countenance>();

    /// <summary>Whether she is here already, perhaps in another mood.</summary>
    public bool Has(string i_cgName) => i_cgName != "" && (i_cgName == lastCgName || IsAlive && i_cgName.StartsWith(drawing, StringComparison.Ordinal));

    public void Initialize() => (originalLocalPosition, livingScale) = (Transform.LocalPosition, living.Transform.LocalScale);

    /// <summary>The same woman in another mood stays where she is and changes her face.</summary>
    /// <param name="i_drawing">The name of her pictures, with which that of the mood begins.</param>
    public void SetSpine(SceneObject i_template, string i_cgName, string i_drawing)
    {
        still.Drop();
        cgImage.Enabled = false;
        var isNew = spineObj == null || drawing != i_drawing;
        if (isNew)
        {
            spineObj.OrNull()?.Release();
            spineObj = SpineTools.CreateSpineObjWithRenderTexture(i_template, 1, living.Object, SpineTools.CamOSizeType.Near);
            spineObj.Add<Countenance>().IsAtEase = true;
            eyeHeight = spineObj.EyesFrom(living.Transform).Y;
        }
        var wasThere = !isNew && IsAlive && Object.ActiveSelf;
        if (i_cgName != lastCgName) linesHeard = 0;
        (lastCgName, drawing, mood) = (i_cgName, i_drawing, i_cgName[i_drawing.Length..].TrimStart('_'));
        spineObj!.Object.ActiveSelf = living.Enabled = true;
        if (wasThere) return;
        Stand(1, looksRight ? -WayIn : WayIn, seconds: 0);
        Face!.Turn(mood, looksRight, atOnce: true);
    }

    public async Task SetImage(string i_cgName, ReleaseMode i_mode)
    {
        if (spineObj is { IsDestroyed: false } portrait) portrait.Object.ActiveSelf = living.Enabled = false;
        await still.Take(AddressableTools.LoadAssetSpriteAsync(i_cgName, i_mode), sprite => (cgImage.Sprite, cgImage.Enabled) = (sprite, true));
    }

    /// <summary>Shows what she feels at a new line, hers or that of somebody else.</summary>
    /// <param name="isGrave">What is said is nothing to smile at, which many do by nature.</param>
    public void Attend(bool isSpeaking, bool isGrave)
    {
        linesHeard = isSpeaking ? 0 : linesHeard + 1;
        if (!IsAlive) return;
        var shown = linesHeard > 2 ? afterglow.GetValueOrDefault(mood, mood) : mood;
        Face!.Turn(isGrave && !isSpeaking && shown is "" or "smile" ? "calm" : shown, looksRight, atOnce: false);
    }

    /// <summary>Whoever is farther away is smaller, and lower against the place behind her.</summary>
    /// <param name="size">1 is her own size.</param>
    /// <param name="aside">How far she has stepped to the right.</param>
    public void Stand(float size, float aside, float seconds = StepSeconds)
    {
        var scale = livingScale * size;
        living.Transform.ScaleTo(scale, seconds).With(Ease.OutCubic);
        living.Transform.MoveTo(new Vector3(aside, Horizon + EyesAboveHorizon * size - eyeHeight * scale.Y, 0), seconds).With(Ease.OutCubic);
        cgImage.Transform.ScaleTo(MathF.Min(size, 1), seconds).With(Ease.OutCubic);
        cgImage.Transform.MoveXTo(aside, seconds).With(Ease.OutCubic);
    }

    /// <summary>The ground shakes under her.</summary>
    public void StepBack()
    {
        var shown = m_canvas.Transform;
        shown.ScaleTo(Recoil, RecoilSeconds).With(Ease.OutCubic).Then(() => shown.ScaleTo(1, ReturnSeconds).With(Ease.InOutCubic));
        if (IsAlive) Face!.Startle();
    }

    public void Speak(bool isSpeaking, bool hasSpoken)
    {
        if (IsAlive) Face!.Speak(isSpeaking, hasSpoken);
    }

    /// <summary>Nobody stands here, nor is anybody on the way.</summary>
    public void Clear()
    {
        still.Drop();
        Tweens.Stop(group);
        Tweens.Stop(m_canvas.Transform);
        m_canvas.Transform.LocalScale = Vector3.One;
        spineObj.OrNull()?.Release();
        (spineObj, cgImage.Sprite, lastCgName, drawing, mood) = (null, null, "", "", "");
        Object.ActiveSelf = false;
        ResetOffsetScaleToOriginal();
    }

    public void SetOrder(int i_order) => m_canvas.Order = i_order;

    public void SetOffsetScale(Vector3 i_offset, Vector3 i_scale)
    {
        (offset, scale) = (i_offset, i_scale);
        ResetOffsetScale();
    }

    public void ResetOffsetScale() => (Transform.LocalPosition, Transform.LocalScale) = (originalLocalPosition + offset, scale);

    public void ResetOffsetScaleToOriginal() => (Transform.LocalPosition, Transform.LocalScale) = (originalLocalPosition, Vector3.One);

    public void SetColor(Color i_color)
    {
        foreach (var picture in (Graphic[])[cgImage, living]) picture.ColorTo(i_color, LightSeconds);
    }

    public void FadeIn(float duration)
    {
        group.Alpha = 0;
        group.FadeTo(1, duration);
    }
}
