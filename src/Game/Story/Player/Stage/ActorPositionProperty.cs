namespace Kelto;

/// <summary>A character slot in a story scene. It shows its character as a still picture or as an animated portrait.</summary>
public sealed class ActorPositionProperty : Component
{
    const float LightSeconds = 0.25f;

    /// <summary>Minimum duration of a movement, in seconds.</summary>
    const float StepSeconds = 0.5f;

    /// <summary>Walking speed, in canvas units per second.</summary>
    const float WidthPerSecond = 1100;

    /// <summary>Maximum distance of a movement without the walking animation, in canvas units.</summary>
    const float LongestStep = 200;

    /// <summary>Height by which a walking character moves up and down, in canvas units.</summary>
    const float BobHeight = 9;

    /// <summary>Duration of one movement up or down, in seconds.</summary>
    const float BobSeconds = 0.13f;

    const float FadeSeconds = 0.35f, TurnSeconds = 0.3f;

    /// <summary>Height at which the backgrounds show the horizon, measured from the character slot, in canvas units.</summary>
    const float Horizon = 84;

    /// <summary>Height of a character's eyes above the horizon at the normal size, in canvas units.</summary>
    const float EyesAboveHorizon = 264;

    /// <summary>
    /// Maximum size that raises the eyes of a character, as a factor of the normal size. Without this limit, the hats of larger characters would be above the
    /// screen.
    /// </summary>
    const float MaxEyeSize = 1.08f;

    const float FlinchScale = 0.94f, FlinchSeconds = 0.12f, ReturnSeconds = 1.1f;

    /// <summary>Distance from the center of the scene at which characters enter and leave, outside the widest screen, in canvas units.</summary>
    const float OffScreenX = 1500;

    /// <summary>Initial size of a character who enters from the back, as a fraction of the normal size.</summary>
    const float EntranceSize = 0.55f;

    /// <summary>Duration of an entrance from the back, in seconds.</summary>
    const float EntranceSeconds = 1.5f;

    /// <summary>For each strong mood, the weaker mood that replaces it when the character has been silent for more than two lines.</summary>
    static readonly Dictionary<string, string> weakerMoods = new() { ["joy"] = "smile", ["grin"] = "smile", ["surprise"] = "" };

    static readonly HashSet<string> seriousMoods = ["anger", "worry", "resolve", "ready"];

    [Authored] public Image cgImage = null!;
    [Authored] public RawImage animatedPortrait = null!;
    [Authored] public Canvas m_canvas = null!;
    [Authored] public Group group = null!;

    readonly LatestLoad stillImage = new();
    Vector3 originalLocalPosition, offset, scale = Vector3.One, livingScale;
    float eyeHeight;
    string portraitName = "", mood = "";
    int linesHeard;
    bool isLeaving, entersOnFoot;

    public SpineObj? spineObj { get; private set; }

    /// <summary>True if the character looks to the right.</summary>
    public bool LooksRight { get; set; }

    /// <summary>True if the character's body is turned to the right. The character can look over the shoulder in the other direction.</summary>
    public bool FacesRight { get; set; }

    /// <summary>True if the slot contains a character who is not leaving.</summary>
    public bool IsTaken => Object.ActiveSelf && !isLeaving;

    /// <summary>True if the character has entered the scene with the current line.</summary>
    public bool IsNew { get; private set; }

    /// <summary>Horizontal position of the slot, in canvas units from the center of the scene.</summary>
    public float SlotX => originalLocalPosition.X;

    /// <summary>
    /// Horizontal position of the character, in canvas units from the center of the scene. While the character walks, it is the end of the walk.
    /// </summary>
    public float TargetX { get; private set; }

    /// <summary>Name of the picture that the slot displayed last.</summary>
    public string lastCgName { get; set; } = "";

    /// <summary>
    /// True if the character has an animated portrait. Enemies have still pictures, which are so wide that they are behind all other characters.
    /// </summary>
    public bool IsAnimated => spineObj.OrNull()?.Object.ActiveSelf == true;

    /// <summary>True if the character's mood is serious. The other characters then do not smile.</summary>
    public bool IsSerious => seriousMoods.Contains(mood);

    /// <summary>True if the character's mood is strong. If the line also contains an exclamation mark, the view zooms in quickly.</summary>
    public bool HasStrongMood => mood is "anger" or "surprise" or "joy" or "resolve";

    /// <summary>True if the character is worried. The view then zooms in on the speaker.</summary>
    public bool IsWorried => mood == "worry";

    PortraitExpression? Face => spineObj.OrNull()?.Get<PortraitExpression>();

    /// <summary>Returns true if the slot already displays this character, even in another mood.</summary>
    public bool Displays(string i_cgName)
        => i_cgName != "" && (i_cgName == lastCgName || IsAnimated && i_cgName.StartsWith(portraitName, StringComparison.Ordinal));

    public void Initialize() => (originalLocalPosition, livingScale) = (Transform.LocalPosition, animatedPortrait.Transform.LocalScale);

    /// <summary>Shows an animated portrait. If the slot already displays the same character, only the mood changes.</summary>
    /// <param name="i_drawing">Name of the character's portrait without the mood. <paramref name="i_cgName"/> begins with it.</param>
    public void SetSpine(SceneObject i_template, string i_cgName, string i_drawing)
    {
        stillImage.Cancel();
        cgImage.Enabled = false;
        if (!spineObj.Exists() || portraitName != i_drawing)
        {
            spineObj.OrNull()?.Release();
            spineObj = SpineTools.CreateSpineObjWithRenderTexture(i_template, 1, animatedPortrait.Object, SpineTools.CamOSizeType.Near);
            spineObj.Add<PortraitExpression>().IsAtEase = true;
            eyeHeight = spineObj.GetEyePosition(animatedPortrait.Transform).Y;
        }
        if (i_cgName != lastCgName) linesHeard = 0;
        (lastCgName, portraitName, mood) = (i_cgName, i_drawing, i_cgName[i_drawing.Length..].TrimStart('_'));
        spineObj!.Object.ActiveSelf = animatedPortrait.Enabled = true;
    }

    public async Task SetImage(string i_cgName, ReleaseMode i_mode)
    {
        if (spineObj is { IsDestroyed: false } portrait) portrait.Object.ActiveSelf = animatedPortrait.Enabled = false;
        await stillImage.Run(AddressableTools.LoadAssetSpriteAsync(i_cgName, i_mode), sprite => (cgImage.Sprite, cgImage.Enabled) = (sprite, true));
    }

    /// <summary>Updates the character's facial expression for a new line.</summary>
    /// <param name="isSerious">True if the line is serious. Characters then look calm instead of smiling.</param>
    public void UpdateExpression(bool isSpeaking, bool isSerious)
    {
        linesHeard = isSpeaking ? 0 : linesHeard + 1;
        var isNew = IsNew;
        IsNew = false;
        if (!IsAnimated) return;
        var displayedMood = linesHeard > 2 ? weakerMoods.GetValueOrDefault(mood, mood) : mood;
        Face!.SetMood(isSerious && (displayedMood == "" || displayedMood == "smile" && !isSpeaking) ? "calm" : displayedMood, LooksRight != FacesRight, isImmediate: isNew);
    }

    /// <summary>Moves the character to a new position. A smaller character looks farther away.</summary>
    /// <param name="x">Horizontal position, measured from the center of the scene.</param>
    /// <param name="size">Size as a factor; 1 is the normal size.</param>
    public void Stand(float x, float size)
    {
        TargetX = x;
        var isFromBack = IsNew && entersOnFoot && SlotX == 0;
        if (IsNew) MoveTo(entersOnFoot && SlotX != 0 ? MathF.CopySign(OffScreenX, SlotX) : x, isFromBack ? EntranceSize : size, seconds: 0);
        var distance = MathF.Abs(animatedPortrait.Transform.LocalPosition.X - (x - SlotX));
        var seconds = isFromBack ? EntranceSeconds : MathF.Max(distance / WidthPerSecond, StepSeconds);
        MoveTo(x, size, seconds);
        if (isFromBack || distance > LongestStep) Walk(seconds);
    }

    /// <summary>
    /// Lets the character appear. On foot, the character enters from the nearer side of the scene, or from the back if the slot is in the middle.
    /// </summary>
    public void Enter(bool isOnFoot)
    {
        (IsNew, entersOnFoot, group.Alpha) = (true, isOnFoot, 0);
        group.FadeTo(1, isOnFoot && SlotX == 0 ? EntranceSeconds : FadeSeconds);
    }

    /// <summary>Lets the character walk out of the scene.</summary>
    /// <param name="seconds">Duration of the walk, in seconds; 0 to fade out without walking.</param>
    public void Leave(float seconds)
    {
        isLeaving = true;
        var isRight = SlotX + animatedPortrait.Transform.LocalPosition.X > 0;
        if (seconds > 0)
        {
            FacesRight = isRight;
            MoveTo(isRight ? OffScreenX : -OffScreenX, 1, seconds);
            Walk(seconds);
        }
        group.FadeTo(0, FadeSeconds).After(MathF.Max(seconds - FadeSeconds, 0)).Then(Clear);
    }

    /// <summary>Swaps the slots of two characters. Both stay at their current positions on the screen until they walk to the new ones.</summary>
    public void SwapSlotWith(ActorPositionProperty other)
    {
        var distance = other.SlotX - SlotX;
        (Object.Name, other.Object.Name) = (other.Object.Name, Object.Name);
        (originalLocalPosition, other.originalLocalPosition) = (other.originalLocalPosition, originalLocalPosition);
        ShiftPicture(-distance);
        other.ShiftPicture(distance);
    }

    /// <summary>Lets the character flinch when the screen shakes.</summary>
    public void Flinch()
    {
        var picture = m_canvas.Transform;
        picture.ScaleTo(FlinchScale, FlinchSeconds).With(Ease.OutCubic).Then(() => picture.ScaleTo(1, ReturnSeconds).With(Ease.InOutCubic));
        if (IsAnimated) Face!.PlaySurprise();
    }

    public void Speak(bool isSpeaking, bool hasSpoken)
    {
        if (IsAnimated) Face!.Speak(isSpeaking, hasSpoken);
    }

    /// <summary>Removes the character from the slot and cancels the load of a picture.</summary>
    public void Clear()
    {
        stillImage.Cancel();
        Tweens.Stop(group);
        Tweens.Stop(m_canvas.Transform);
        (m_canvas.Transform.LocalPosition, m_canvas.Transform.LocalScale) = (Vector3.Zero, Vector3.One);
        spineObj.OrNull()?.Release();
        (spineObj, cgImage.Sprite, lastCgName, portraitName, mood) = (null, null, "", "", "");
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
        foreach (var picture in (Graphic[])[cgImage, animatedPortrait]) picture.ColorTo(i_color, LightSeconds);
    }

    void MoveTo(float x, float size, float seconds)
    {
        var ease = seconds > StepSeconds ? Ease.InOutSine : Ease.OutCubic;
        var scale = livingScale * size;
        var position = new Vector3(x - SlotX, Horizon + EyesAboveHorizon * MathF.Min(size, MaxEyeSize) - eyeHeight * scale.Y, 0);
        spineObj.OrNull()?.Face(FacesRight, MathF.Min(seconds, TurnSeconds));
        Move(animatedPortrait.Transform, position, scale);
        Move(cgImage.Transform, position with { Y = 0 }, new Vector3(size));

        void Move(Transform picture, Vector3 goal, Vector3 goalScale)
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
        => m_canvas.Transform.MoveYTo(-BobHeight, BobSeconds).With(Ease.InOutSine).Repeat(2 * (int)(seconds / BobSeconds / 2), backAndForth: true);

    void ShiftPicture(float offset)
    {
        ResetOffsetScale();
        foreach (var picture in (Transform[])[animatedPortrait.Transform, cgImage.Transform])
        {
            Tweens.Stop(picture);
            picture.LocalPosition += new Vector3(offset, 0, 0);
        }
    }
}
