namespace Kelto;

/// <summary>A place on the stage of a story, with the still or living picture of whoever stands there.</summary>
public sealed class ActorPositionProperty : Component
{
    const float LightSeconds = 0.25f;

    /// <summary>A step takes so long, and a longer way is walked.</summary>
    const float StepSeconds = 0.5f, WidthPerSecond = 1100, LongestStep = 200;

    /// <summary>How much she goes up and down as she walks.</summary>
    const float Tread = 9, TreadSeconds = 0.13f;

    const float FadeSeconds = 0.35f, TurnSeconds = 0.3f;

    /// <summary>Where the ground ends in paintings of places, over the middle of her place, and how far above it the eyes are of somebody in her own size.</summary>
    const float Horizon = 84, EyesAboveHorizon = 264;

    /// <summary>Whoever is nearer than that has her eyes no higher, or her hat would be out of the picture.</summary>
    const float Tallest = 1.08f;

    const float Recoil = 0.94f, RecoilSeconds = 0.12f, ReturnSeconds = 1.1f;

    /// <summary>Beyond the edge of the widest screen.</summary>
    const float Outside = 1500;

    /// <summary>Who comes from the back of the place is still so small, and appears slowly.</summary>
    const float Far = 0.55f, NearingSeconds = 1.5f;

    /// <summary>What is left of a strong mood after two lines of others: nobody laughs or marvels for as long as they talk.</summary>
    static readonly Dictionary<string, string> afterglow = new() { ["joy"] = "smile", ["grin"] = "smile", ["surprise"] = "" };

    static readonly HashSet<string> graveMoods = ["anger", "worry", "resolve", "ready"];

    [Authored] public Image cgImage = null!;
    [Authored] public RawImage living = null!;
    [Authored] public Canvas m_canvas = null!;
    [Authored] public Group group = null!;

    readonly Latest still = new();
    Vector3 originalLocalPosition, offset, scale = Vector3.One, livingScale;
    float eyeHeight;
    string drawing = "", mood = "";
    int linesHeard;
    bool isLeaving, comesOnFoot;

    public SpineObj? spineObj { get; private set; }

    /// <summary>Where she looks.</summary>
    public bool LooksRight { get; set; }

    /// <summary>Where her body is turned; she can look over her shoulder.</summary>
    public bool FacesRight { get; set; }

    /// <summary>Somebody is here, and not on her way out.</summary>
    public bool IsTaken => Object.ActiveSelf && !isLeaving;

    /// <summary>She has come with this line.</summary>
    public bool IsNew { get; private set; }

    /// <summary>Where the place is, from the middle of the stage.</summary>
    public float Home => originalLocalPosition.X;

    /// <summary>How far from the middle of the stage she stands, or soon will.</summary>
    public float Goal { get; private set; }

    /// <summary>Who was shown here last.</summary>
    public string lastCgName { get; set; } = "";

    /// <summary>Foes are still pictures, and so wide that they stand behind everybody else.</summary>
    public bool IsAlive => spineObj.OrNull()?.Object.ActiveSelf == true;

    /// <summary>Nobody smiles at what she says now.</summary>
    public bool IsGrave => graveMoods.Contains(mood);

    /// <summary>What she says now comes out of her at once.</summary>
    public bool IsStirred => mood is "anger" or "surprise" or "joy" or "resolve";

    /// <summary>What she says now is for whoever is close to her.</summary>
    public bool IsTroubled => mood == "worry";

    PortraitExpression? Face => spineObj.OrNull()?.Get<PortraitExpression>();

    /// <summary>Whether she is here already, perhaps in another mood.</summary>
    public bool Has(string i_cgName)
        => i_cgName != "" && (i_cgName == lastCgName || IsAlive && i_cgName.StartsWith(drawing, StringComparison.Ordinal));

    public void Initialize() => (originalLocalPosition, livingScale) = (Transform.LocalPosition, living.Transform.LocalScale);

    /// <summary>The same woman in another mood stays where she is and changes her face.</summary>
    /// <param name="i_drawing">The name of her pictures, with which that of the mood begins.</param>
    public void SetSpine(SceneObject i_template, string i_cgName, string i_drawing)
    {
        still.Drop();
        cgImage.Enabled = false;
        if (spineObj == null || drawing != i_drawing)
        {
            spineObj.OrNull()?.Release();
            spineObj = SpineTools.CreateSpineObjWithRenderTexture(i_template, 1, living.Object, SpineTools.CamOSizeType.Near);
            spineObj.Add<PortraitExpression>().IsAtEase = true;
            eyeHeight = spineObj.GetEyePosition(living.Transform).Y;
        }
        if (i_cgName != lastCgName) linesHeard = 0;
        (lastCgName, drawing, mood) = (i_cgName, i_drawing, i_cgName[i_drawing.Length..].TrimStart('_'));
        spineObj!.Object.ActiveSelf = living.Enabled = true;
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
        var isNew = IsNew;
        IsNew = false;
        if (!IsAlive) return;
        var shown = linesHeard > 2 ? afterglow.GetValueOrDefault(mood, mood) : mood;
        Face!.SetMood(isGrave && (shown == "" || shown == "smile" && !isSpeaking) ? "calm" : shown, LooksRight != FacesRight, atOnce: isNew);
    }

    /// <summary>Whoever is farther away is smaller, and lower against the place behind her.</summary>
    /// <param name="x">From the middle of the stage.</param>
    /// <param name="size">1 is her own size.</param>
    public void Stand(float x, float size)
    {
        Goal = x;
        var isFromBack = IsNew && comesOnFoot && Home == 0;
        if (IsNew) Place(comesOnFoot && Home != 0 ? MathF.CopySign(Outside, Home) : x, isFromBack ? Far : size, seconds: 0);
        var way = MathF.Abs(living.Transform.LocalPosition.X - (x - Home));
        var seconds = isFromBack ? NearingSeconds : MathF.Max(way / WidthPerSecond, StepSeconds);
        Place(x, size, seconds);
        if (isFromBack || way > LongestStep) Walk(seconds);
    }

    /// <summary>She is here from the beginning of the picture, or comes from her side of the stage, and from the back where that is the middle.</summary>
    public void Enter(bool isOnFoot)
    {
        (IsNew, comesOnFoot, group.Alpha) = (true, isOnFoot, 0);
        group.FadeTo(1, isOnFoot && Home == 0 ? NearingSeconds : FadeSeconds);
    }

    /// <summary>She walks out on her side; without any time for that, she is gone with the picture.</summary>
    public void Leave(float seconds)
    {
        isLeaving = true;
        var isRight = Home + living.Transform.LocalPosition.X > 0;
        if (seconds > 0)
        {
            FacesRight = isRight;
            Place(isRight ? Outside : -Outside, 1, seconds);
            Walk(seconds);
        }
        group.FadeTo(0, FadeSeconds).After(MathF.Max(seconds - FadeSeconds, 0)).Then(Clear);
    }

    /// <summary>The two places change under those who stand there, who have yet to walk over.</summary>
    public void Trade(ActorPositionProperty other)
    {
        var way = other.Home - Home;
        (Object.Name, other.Object.Name) = (other.Object.Name, Object.Name);
        (originalLocalPosition, other.originalLocalPosition) = (other.originalLocalPosition, originalLocalPosition);
        KeepAside(-way);
        other.KeepAside(way);
    }

    /// <summary>The ground shakes under her.</summary>
    public void StepBack()
    {
        var shown = m_canvas.Transform;
        shown.ScaleTo(Recoil, RecoilSeconds).With(Ease.OutCubic).Then(() => shown.ScaleTo(1, ReturnSeconds).With(Ease.InOutCubic));
        if (IsAlive) Face!.PlaySurprise();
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
        (m_canvas.Transform.LocalPosition, m_canvas.Transform.LocalScale) = (Vector3.Zero, Vector3.One);
        spineObj.OrNull()?.Release();
        (spineObj, cgImage.Sprite, lastCgName, drawing, mood) = (null, null, "", "", "");
        Object.ActiveSelf = isLeaving = false;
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

    void Place(float x, float size, float seconds)
    {
        var ease = seconds > StepSeconds ? Ease.InOutSine : Ease.OutCubic;
        var scale = livingScale * size;
        var place = new Vector3(x - Home, Horizon + EyesAboveHorizon * MathF.Min(size, Tallest) - eyeHeight * scale.Y, 0);
        spineObj.OrNull()?.Face(FacesRight, MathF.Min(seconds, TurnSeconds));
        Go(living.Transform, place, scale);
        Go(cgImage.Transform, place with { Y = 0 }, new Vector3(size));

        void Go(Transform picture, Vector3 goal, Vector3 goalScale)
        {
            if (seconds == 0) (picture.LocalPosition, picture.LocalScale) = (goal, goalScale);
            else
            {
                picture.MoveTo(goal, seconds).With(ease);
                picture.ScaleTo(goalScale, seconds).With(ease);
            }
        }
    }

    void Walk(float seconds)
        => m_canvas.Transform.MoveYTo(-Tread, TreadSeconds).With(Ease.InOutSine).Repeat(2 * (int)(seconds / TreadSeconds / 2), backAndForth: true);

    void KeepAside(float way)
    {
        ResetOffsetScale();
        foreach (var picture in (Transform[])[living.Transform, cgImage.Transform])
        {
            Tweens.Stop(picture);
            picture.LocalPosition += new Vector3(way, 0, 0);
        }
    }
}
