namespace Kelto.BattleScene;

/// <summary>
/// What somebody does in a battle besides her movements: while she waits she looks after whoever acts and moves about a little, at her own pace;
/// blows push her away from where they come.
/// </summary>
public sealed class Presence : Component
{
    /// <summary>So many degrees a usual blow tips her over, and how fast she goes and comes back.</summary>
    const float Tilt = 11, PushPace = 34, ReturnPace = 9;

    const float PushTime = 0.09f;

    static readonly string[] restless = ["Rest01", "Rest02", "Rest03"];

    Gaze? gaze;
    Character? watched;
    float watchesUntil, restsUntil, pushedUntil;
    Vector3 push;
    Glide tilt;

    public Character Unit { get; set; } = null!;

    CharacterModel Model => Unit.model!;

    /// <summary>A blow comes from a place.</summary>
    /// <param name="force">1 for a usual one.</param>
    public void Push(Vector3 from, float force)
        => (push, pushedUntil) = (Vector3.Cross(Vector3.UnitY, Tools.GetDirectionHorizon(from, Model.Transform.Position)) * (Tilt * force), Clock.Time + PushTime);

    protected override void OnStarted()
    {
        if (Model.GetBodyPartsTransform(BodyParts.Head).Parent is { Name: "Head" } head) gaze = new Gaze(Model.Transform, head);
        // Or all who stand together would breathe as one.
        if (Model.IsPlayingAnimation("Stand01")) Model.PlayAnimation("Stand01", Chance.Between(0f, 1f));
        RestLater();
    }

    protected override void OnLateUpdate()
    {
        if (Unit.model is null) return;
        var isStanding = Model.IsPlayingAnimation("Stand01");
        if (Clock.Time > watchesUntil) (watched, watchesUntil) = (Choose(), Clock.Time + Chance.Between(1.5f, 5f));
        gaze?.Follow(isStanding || Model.IsPlayingAnimation("Stand02") ? watched?.model?.GetEffectPosition(BodyParts.Head) : null);
        if (Clock.Time > restsUntil)
        {
            if (isStanding) Model.SetTrigger(restless[Chance.Between(0, restless.Length)]);
            RestLater();
        }

        var isPushed = Clock.Time < pushedUntil;
        tilt.Step(isPushed ? new Vector4(push, 0) : Vector4.Zero, isPushed ? PushPace : ReturnPace, Clock.Delta);
        var (way, angle) = (tilt.Value.AsVector3().Normalized(), tilt.Value.AsVector3().Length());
        if (angle > 0.1f) Model.RootTransform.Rotation = Angles.About(way, angle) * Model.RootTransform.Rotation;
    }

    void RestLater() => restsUntil = Clock.Time + Chance.Between(5f, 16f);

    /// <summary>Mostly whoever has the turn; she herself looks at whom she aims at. Now and then her eyes wander.</summary>
    Character? Choose()
    {
        var fight = Unit.Fight;
        var acting = fight.nowActionCharacter;
        if (acting == Unit) return fight.clickTargets.FirstOrDefault();
        if (acting is { Appearance.IsActing: true } || Chance.Between(0, 10) < 6) return acting;
        var others = fight.Characters.AliveList;
        return Chance.Between(0, 2) == 0 || others.Count == 0 ? null : others[Chance.Between(0, others.Count)];
    }
}
