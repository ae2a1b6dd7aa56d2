namespace Kelto.MainScene;

/// <summary>
/// Celebrates that a unit has grown: all else steps back, she answers it, and her page returns with what is new. Its clip says what happens
/// when, and by the mark "return" when the page is there again; a tap leads there at once.
/// </summary>
public sealed class GrowthCeremony : Component
{
    const float HurriedFrom = 0.3f;

    [Authored] public AnimationClip clip = null!;
    [Authored] public Button hurry = null!;

    /// <summary>Where it is the one of the page.</summary>
    [Authored] public Image? window;

    /// <summary>Where she stands meanwhile, between what shines behind her and before her. Without it she is not seen.</summary>
    [Authored] public SceneObject? stand;

    /// <summary>Who stands beside her, where anybody does. She has to be there before it begins.</summary>
    [Authored] public FullBodyPicture? friend;

    /// <summary>What <see cref="Play"/> fills, in this order. Each place holds something that belongs to a part of the page.</summary>
    [Authored(Optional = true)] public List<Text> words = [];
    [Authored(Optional = true)] public List<Image> pictures = [];
    [Authored(Optional = true)] public List<RectTransform> places = [];

    Action? goOn;
    float age;

    /// <summary>Where on the page she stands otherwise, while she is on the stage. She may be seen as a figure there instead.</summary>
    (Transform Parent, int Index, bool IsSeen)? home;

    /// <summary>Who has grown, and the window behind her.</summary>
    public FullBodyPicture She { get; set; } = null!;

    public Image PageWindow { get; set; } = null!;

    float Return => clip.GetMarkerTime("return") ?? clip.Length;

    /// <summary>Where a part of the page is, for <see cref="Play"/>.</summary>
    public static Vector3 MiddleOf(Component part) => part.Object.Rect.ToWorld(new Vector3(part.Object.Rect.Rect.Center, 0));

    /// <param name="spots">Of the page; where one is missing, nothing is seen of what belongs there.</param>
    /// <param name="returned">What the page does as soon as it is seen again.</param>
    public void Play(string[] texts, Sprite?[] sprites, Vector3?[] spots, Action returned)
    {
        Stop();
        // The player may have left her page before all was there.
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

    /// <summary>Everything is as before, and nobody hears of it any more.</summary>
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

    // What clips call.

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
