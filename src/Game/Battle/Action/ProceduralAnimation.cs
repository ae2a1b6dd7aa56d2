namespace Kelto.BattleScene;

/// <summary>Adds to the animation of a unit: it looks at other units, plays idle animations, steps aside for the attacker, and reacts to hits.</summary>
public sealed class ProceduralAnimation : Component
{
    static readonly string[] idleStates = ["Rest01", "Rest02", "Rest03"];

    Gaze? gaze;
    Character? watched;
    float nextLookTime, nextIdleTime;
    HitReaction? hitReaction;

    /// <summary>How far the unit has stepped aside.</summary>
    Vector3 aside;

    public Character Unit { get; set; } = null!;

    CharacterModel Model => Unit.model!;

    /// <summary>Starts the reaction to a hit.</summary>
    /// <param name="from">The position from which the hit comes.</param>
    /// <param name="force">1 for a normal hit.</param>
    public void Push(Vector3 from, float force) => (hitReaction ??= new HitReaction(Unit)).Begin(from, force);

    protected override void OnStarted()
    {
        if (Unit.model is null) return;
        if (Model.GetBodyPartsTransform(BodyParts.Head).Parent is { Name: "Head" } head) gaze = new Gaze(Model.Transform, head);
        // A random start, so that the units do not breathe in unison.
        if (Model.IsPlayingAnimation("Stand01")) Model.PlayAnimation("Stand01", Chance.Between(0f, 1f));
        ScheduleIdle();
    }

    protected override void OnAnimate()
    {
        if (Unit.model is null) return;
        var isStanding = Model.IsPlayingAnimation("Stand01");
        if (Clock.Time > nextLookTime) (watched, nextLookTime) = (Choose(), Clock.Time + Chance.Between(1.5f, 5f));
        gaze?.Follow(isStanding || Model.IsPlayingAnimation("Stand02") ? watched?.model?.GetEffectPosition(BodyParts.Head) : null);
        if (Clock.Time > nextIdleTime)
        {
            if (isStanding) Model.SetTrigger(idleStates[Chance.Between(0, idleStates.Length)]);
            ScheduleIdle();
        }
        hitReaction?.Show();
        StepAside(isStanding);
    }

    /// <summary>Moves a standing unit out of the attacker's way, and back again.</summary>
    void StepAside(bool isStanding)
    {
        const float pace = 18;
        var (place, wanted) = (Model.Transform.Position, Vector3.Zero);
        if (isStanding && Unit.Fight.nowActionCharacter is { Appearance.IsActing: true, model.Transform.Position: var passing } acting && acting != Unit
            && MathF.Abs(passing.Y - place.Y) < Unit.ColliderHeight)
        {
            var missing = Unit.ColliderRadius + acting.ColliderRadius - Tools.GetDistanceHorizon(passing, place);
            wanted = Tools.GetDirectionHorizon(passing, place) * MathF.Max(missing, 0);
        }
        aside = Vector3.Lerp(aside, wanted, 1 - MathF.Exp(-pace * Clock.Delta));
        Model.RootTransform.Position += aside;
    }

    void ScheduleIdle() => nextIdleTime = Clock.Time + Chance.Between(5f, 16f);

    /// <summary>Returns the unit to look at: mostly the one whose turn it is, now and then another one or none. The unit whose turn it is looks at its target.</summary>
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
