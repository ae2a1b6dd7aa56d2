namespace Kelto.MainScene;

/// <summary>Celebrates that a unit has grown. A tap hurries it.</summary>
public sealed class GrowthCeremony : Component
{
    const float Seconds = 2, StampAt = 0.85f, StampSeconds = 0.12f, ReturnAt = 1.6f, HurriedFrom = 0.3f;

    [Authored] public Group light = null!, words = null!;
    [Authored] public RectTransform rays = null!, ring = null!;
    [Authored] public Text word = null!, detail = null!;
    [Authored] public Button hurry = null!;

    float age;
    bool isStamped;

    /// <summary>What lies below, and steps back meanwhile.</summary>
    public Group? Page { get; set; }

    /// <param name="what">What was gained, in one word or number.</param>
    public void Play(string what, string more)
    {
        (word.Value, detail.Value) = (what, more);
        (age, isStamped, Object.ActiveSelf) = (0, false, true);
        AudioController.Instance?.PlaySE("heal");
        Advance(0);
    }

    protected override void OnCreated() => hurry.Clicked = () => age = age > HurriedFrom ? Math.Max(age, ReturnAt) : age;

    protected override void OnUpdate() => Advance(Clock.UnscaledDelta);

    protected override void OnDisabled() => Page.OrNull()?.Alpha = 1;

    void Advance(float seconds)
    {
        age += seconds;
        Page?.Alpha = 1 - 0.75f * Share(0, 0.2f) + 0.75f * Share(ReturnAt, Seconds);
        light.Alpha = Share(0.2f, 0.55f) - Share(ReturnAt, Seconds);
        rays.LocalAngles = new Vector3(0, 0, age * 12);
        ring.LocalScale = new Vector3(0.2f + 1.1f * Ease.OutCubic.At(Share(StampAt, StampAt + 0.5f)));
        words.Alpha = Share(StampAt, StampAt + StampSeconds) - Share(ReturnAt + 0.2f, Seconds);
        words.Transform.LocalScale = new Vector3(1.6f - 0.6f * Ease.InCubic.At(Share(StampAt, StampAt + StampSeconds)));
        if (!isStamped && age >= StampAt)
        {
            isStamped = true;
            AudioController.Instance?.PlaySE("level_up");
        }
        if (age >= Seconds) Object.ActiveSelf = false;
    }

    float Share(float from, float until) => Math.Clamp((age - from) / (until - from), 0, 1);
}
