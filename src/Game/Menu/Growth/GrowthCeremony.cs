namespace Kelto.MainScene;

/// <summary>
/// Full-screen animation after an upgrade of a unit. At the marker "return" of its clip, the page of the unit is visible again. A tap jumps to this marker.
/// </summary>
public sealed class GrowthCeremony : Component
{
    const float HurriedFrom = 0.3f;

    [Authored] public AnimationClip clip = null!;
    [Authored] public Button hurry = null!;

    /// <summary>Shows the same background as the page of the unit. Null if the animation does not need it.</summary>
    [Authored] public Image? window;

    /// <summary>Parent of the unit's picture during the animation. Null if the animation does not show the unit.</summary>
    [Authored] public SceneObject? stand;

    /// <summary>Picture of a second companion; null if the animation has none. The caller loads the picture before the animation starts.</summary>
    [Authored] public FullBodyPicture? friend;

    /// <summary>
    /// Texts of the animation. <see cref="Play"/> sets them to its texts, in the same order. The lists <c>pictures</c> and <c>places</c> receive its sprites
    /// and positions in the same way.
    /// </summary>
    [Authored(Optional = true)] public List<Text> words = [];
    [Authored(Optional = true)] public List<Image> pictures = [];
    [Authored(Optional = true)] public List<RectTransform> places = [];

    Action? goOn;
    float age;

    /// <summary>Parent, sibling index and visibility of the unit's picture before the animation. Null if the picture was not moved.</summary>
    (Transform Parent, int Index, bool IsSeen)? home;

    /// <summary>Picture of the upgraded unit. The animation borrows it from the page.</summary>
    public FullBodyPicture She { get; set; } = null!;

    public Image PageWindow { get; set; } = null!;

    float Return => clip.GetMarkerTime("return") ?? clip.Length;

    /// <summary>Returns the world position of the centre of a part of the page, for <see cref="Play"/>.</summary>
    public static Vector3 MiddleOf(Component part) => part.Object.Rect.ToWorld(new Vector3(part.Object.Rect.Rect.Center, 0));

    /// <param name="spots">World positions for <c>places</c>. A place without a position is hidden.</param>
    /// <param name="returned">Called when the page is visible again.</param>
    public void Play(string[] texts, Sprite?[] sprites, Vector3?[] spots, Action returned)
    {
        Stop();
        // The player may have left the page while the pictures were loaded.
        if (!Object.Parent!.ActiveInHierarchy) return;
        (age, goOn, Object.ActiveSelf) = (0, returned, true);
        window?.Sprite = PageWindow.Sprite;
        foreach (var (word, text) in words.Zip(texts)) word.Value = text;
        foreach (var (picture, sprite) in pictures.Zip(sprites)) picture.Sprite = sprite;
        foreach (var (index, place) in places.Index())
        {
            place.Object.ActiveSelf = spots.ElementAtOrDefault(index) is not null;
            if (spots.ElementAtOrDefault(index) is { } spot) place.Position = spot;
        }
        if (stand is not null)
        {
            home = (She.Transform.Parent!, She.Transform.SiblingIndex, She.Object.ActiveSelf);
            She.Transform.SetParent(stand.Transform, keepWorld: false);
            She.Object.ActiveSelf = true;
            She.LooksRight = friend is not null;
        }
        Advance(0);
    }

    /// <summary>Ends the animation and puts the unit's picture back. The callback of <see cref="Play"/> is no longer called.</summary>
    public void Stop()
    {
        if (home is { } place)
        {
            OpenEyes();
            She.LooksRight = false;
            Feel("");
            She.Transform.SetParent(place.Parent, keepWorld: false);
            She.Transform.SiblingIndex = place.Index;
            She.Object.ActiveSelf = place.IsSeen;
        }
        (home, goOn, Object.ActiveSelf) = (null, null, false);
    }

    // The animation events of the clips call the following methods.

    public void Sound(string key) => AudioController.Instance?.PlaySE(key);

    public void Feel(string mood)
    {
        She.Mood = mood;
        friend?.Mood = mood;
    }

    public void ShutEyes() => She.Face?.CloseEyes();

    public void OpenEyes() => She.Face?.OpenEyes();

    protected override void OnCreated() => hurry.Clicked = () =>
    {
        if (age < HurriedFrom || age >= Return) return;
        age = Return;
        Advance(0);
    };

    protected override void OnUpdate() => Advance(Clock.Delta);

    void Advance(float seconds)
    {
        var last = age;
        age = MathF.Min(age + seconds, clip.Length);
        clip.Sample(Object, age);
        clip.CallEvents(Object, last / clip.Length, age / clip.Length);
        if (age >= Return && goOn is { } action)
        {
            goOn = null;
            action();
        }
        if (age >= clip.Length) Stop();
    }
}
