namespace Kelto.SpaScene;

/// <summary>Behavior of a unit that rests in the spa. It looks at the player or at other guests, and waves when the player enters or taps it.</summary>
public sealed class SpaGuest : Component
{
    const float WaveDuration = 1.9f;

    /// <summary>Maximum distance between a tap and the unit's neck at which the unit reacts to the tap, as a fraction of the screen height.</summary>
    const float MaxTapDistance = 0.1f;

    Animator animator = null!;
    Transform neck = null!, head = null!, lookTarget = null!;
    Gaze gaze = null!;
    float lookEnd, waveStart;

    /// <summary>Value of the animator parameter "Chair" while the unit sits.</summary>
    public int Pose { get; set; }

    /// <summary>Value of the animator parameter "Chair" while the unit waves.</summary>
    public int Greeting { get; set; }

    /// <summary>Returns the value of the animator parameter "Chair" with which a unit of this personality waves.</summary>
    public static int GetGreeting(string personality) => personality switch
    {
        "Gentle" => 5,
        "Arrogant" => 6,
        "Indifferent" => 7,
        _ => 4,
    };

    protected override void OnCreated()
    {
        animator = Object.GetBelow<Animator>()!;
        neck = Object.Child("Root/Hips/Waist/Chest/Neck")!.Transform;
        head = neck.Object.Child("Head")!.Transform;
        gaze = new Gaze(Transform, head);
    }

    protected override void OnEnabled() => Greet(Chance.Between(0.4f, 2.4f));

    protected override void OnUpdate()
    {
        if (Input.Touches is [{ Phase: TouchPhase.Began } touch] && IsTapped(touch.Position)) Greet(0);
        animator.SetInt("Chair", Clock.Time > waveStart && Clock.Time < waveStart + WaveDuration ? Greeting : Pose);
    }

    protected override void OnLateUpdate()
    {
        if (Clock.Time > lookEnd || !lookTarget.Exists()) (lookTarget, lookEnd) = (ChooseLookTarget(), Clock.Time + Chance.Between(3f, 7f));
        gaze.FollowFacingPlayer(lookTarget.Position);
    }

    void Greet(float delay)
    {
        waveStart = Clock.Time + delay;
        (lookTarget, lookEnd) = (Camera.Main!.Transform, waveStart + WaveDuration);
    }

    bool IsTapped(Vector2 pixel)
    {
        var position = Camera.Main!.WorldToScreen(neck.Position);
        return Vector2.Distance(pixel, new Vector2(position.X, position.Y)) < MaxTapDistance * Screen.Size.Y && Hits.First(pixel) is null;
    }

    Transform ChooseLookTarget()
    {
        var others = Scenes.FindAll<SpaGuest>().FindAll(other => other != this);
        return others.Count == 0 || Chance.Between(0, 2) == 0 ? Camera.Main!.Transform : others[Chance.Between(0, others.Count)].head;
    }
}
