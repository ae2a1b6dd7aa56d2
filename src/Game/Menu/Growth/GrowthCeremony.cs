namespace Kelto.MainScene;

/// <summary>
/// Full-screen animation after an upgrade of a unit. At the marker "return" of its clip, the page of the unit is visible again. A tap jumps to this marker.
/// </summary>
public sealed class GrowthCeremony : Component
{
    const float SkippableAfter = 0.3f;

    [Authored] public AnimationClip clip = null!;
    [Authored] public Button skipButton = null!;

    /// <summary>Shows the same background as the page of the unit. Null if the animation does not need it.</summary>
    [Authored] public Image? background;

    /// <summary>Parent of the unit's picture during the animation. Null if the animation does not show the unit.</summary>
    [Authored] public SceneObject? pictureParent;

    /// <summary>Picture of a second companion; null if the animation has none. The caller loads the picture before the animation starts.</summary>
    [Authored] public FullBodyPicture? secondPicture;

    /// <summary>Texts, images and objects that differ each time the animation plays. <see cref="Play"/> receives their content in the same order.</summary>
    [Authored(Optional = true)] public List<Text> texts = [];
    [Authored(Optional = true)] public List<Image> pictures = [];
    [Authored(Optional = true)] public List<RectTransform> movedObjects = [];

    Action? onReturn;
    float age;

    /// <summary>Parent, sibling index and visibility of the unit's picture before the animation. Null if the picture was not moved.</summary>
    (Transform Parent, int Index, bool WasVisible)? portraitOrigin;

    /// <summary>Picture of the upgraded unit. The animation borrows it from the page.</summary>
    public FullBodyPicture Portrait { get; set; } = null!;

    public Image PageBackground { get; set; } = null!;

    float ReturnTime => clip.GetMarkerTime("return") ?? clip.Length;

    /// <summary>Returns the world position of the centre of a part of the page, for <see cref="Play"/>.</summary>
    public static Vector3 GetCenter(Component part) => part.Object.Rect.ToWorld(new Vector3(part.Object.Rect.Rect.Center, 0));

    /// <param name="positions">World positions for the objects in <c>movedObjects</c>. Null hides the object.</param>
    /// <param name="returned">Called when the page is visible again.</param>
    public void Play(string[] texts, Sprite?[] sprites, Vector3?[] positions, Action returned)
    {
        Stop();
        // The player may have left the page while the pictures were loaded.
        if (!Object.Parent!.ActiveInHierarchy) return;
        (age, onReturn, Object.ActiveSelf) = (0, returned, true);
        background?.Sprite = PageBackground.Sprite;
        foreach (var (element, text) in this.texts.Zip(texts)) element.Value = text;
        foreach (var (picture, sprite) in pictures.Zip(sprites)) picture.Sprite = sprite;
        foreach (var (index, target) in movedObjects.Index())
        {
            target.Object.ActiveSelf = positions.ElementAtOrDefault(index) is not null;
            if (positions.ElementAtOrDefault(index) is { } position) target.Position = position;
        }
        if (pictureParent is not null)
        {
            portraitOrigin = (Portrait.Transform.Parent!, Portrait.Transform.SiblingIndex, Portrait.Object.ActiveSelf);
            Portrait.Transform.SetParent(pictureParent.Transform, keepWorld: false);
            Portrait.Object.ActiveSelf = true;
            Portrait.LooksRight = secondPicture is not null;
        }
        Advance(0);
    }

    /// <summary>Ends the animation and puts the unit's picture back. The callback of <see cref="Play"/> is no longer called.</summary>
    public void Stop()
    {
        if (portraitOrigin is { } origin)
        {
            OpenEyes();
            Portrait.LooksRight = false;
            SetMood("");
            Portrait.Transform.SetParent(origin.Parent, keepWorld: false);
            Portrait.Transform.SiblingIndex = origin.Index;
            Portrait.Object.ActiveSelf = origin.WasVisible;
        }
        (portraitOrigin, onReturn, Object.ActiveSelf) = (null, null, false);
    }

    // The animation clips call this method, and the public methods below, by their names.

    public void PlaySound(string key) => AudioController.Instance?.PlaySE(key);

    public void SetMood(string mood)
    {
        Portrait.Mood = mood;
        secondPicture?.Mood = mood;
    }

    public void CloseEyes() => Portrait.Face?.CloseEyes();

    public void OpenEyes() => Portrait.Face?.OpenEyes();

    protected override void OnCreated() => skipButton.Clicked = () =>
    {
        if (age < SkippableAfter || age >= ReturnTime) return;
        age = ReturnTime;
        Advance(0);
    };

    protected override void OnUpdate() => Advance(Clock.Delta);

    void Advance(float seconds)
    {
        var last = age;
        age = MathF.Min(age + seconds, clip.Length);
        clip.Sample(Object, age);
        clip.CallEvents(Object, last / clip.Length, age / clip.Length);
        if (age >= ReturnTime && onReturn is { } action)
        {
            onReturn = null;
            action();
        }
        if (age >= clip.Length) Stop();
    }
}
