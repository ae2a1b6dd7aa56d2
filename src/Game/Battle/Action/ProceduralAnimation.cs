namespace Kelto.BattleScene;

/// <summary>
/// Adds small movements to the animations of a unit: it looks at other units, moves while it waits, turns its weapon away from units beside it, steps aside for
/// the attacker, and reacts to hits.
/// </summary>
public sealed class ProceduralAnimation : Component
{
    static readonly string[] idleStates = ["Rest01", "Rest02", "Rest03"];

    Gaze? gaze;
    Character? watchedUnit;
    float nextLookTime, nextIdleTime;
    HitReaction? hitReaction;

    /// <summary>When a unit runs past, this unit steps aside. This is the distance and direction, in world units.</summary>
    Vector3 sideStep;

    /// <summary>
    /// A standing unit turns a little if its weapon would touch another unit. <c>currentTurn</c> is its angle now, and <c>wantedTurn</c> the angle to which it
    /// turns, in degrees.
    /// </summary>
    float currentTurn, wantedTurn;

    float nextTurnTime;

    public Character Unit { get; set; } = null!;

    CharacterModel Model => Unit.model!;

    /// <summary>Starts the reaction to a hit.</summary>
    /// <param name="from">Position from which the hit comes.</param>
    /// <param name="force">Strength of the reaction, as a factor; 1 for a normal hit.</param>
    public void StartHitReaction(Vector3 from, float force) => (hitReaction ??= new HitReaction(Unit)).Begin(from, force);

    protected override void OnStarted()
    {
        if (Unit.model is null) return;
        if (Model.GetBodyPartsTransform(BodyParts.Head).Parent is { Name: "Head" } head) gaze = new Gaze(Model.Transform, head);
        // Start at a random time of the animation. Otherwise, all units would breathe in the same rhythm.
        if (Model.IsPlayingAnimation("Stand01")) Model.PlayAnimation("Stand01", Chance.Between(0f, 1f));
        ScheduleIdle();
    }

    protected override void OnAnimate()
    {
        if (Unit.model is null) return;
        var isStanding = Model.IsPlayingAnimation("Stand01");
        TurnWeaponAside(isStanding);
        if (Clock.Time > nextLookTime) (watchedUnit, nextLookTime) = (SelectWatchedUnit(), Clock.Time + Chance.Between(1.5f, 5f));
        gaze?.Follow(isStanding || Model.IsPlayingAnimation("Stand02") ? watchedUnit?.model?.GetEffectPosition(BodyParts.Head) : null);
        if (Clock.Time > nextIdleTime)
        {
            // The idle animations swing the weapon. Play none if the weapon could touch another unit.
            if (isStanding && wantedTurn == 0) Model.SetTrigger(idleStates[Chance.Between(0, idleStates.Length)]);
            ScheduleIdle();
        }
        hitReaction?.Show();
        StepAside(isStanding);
    }

    /// <summary>Turns a standing unit a little if its weapon would touch a unit beside it. Turns it back when another animation begins.</summary>
    void TurnWeaponAside(bool isStanding)
    {
        const float interval = 0.2f;
        // When an attack or a hurt animation begins, turn the unit back quickly to its exact direction, which these animations need.
        var speed = isStanding ? 6 : 18;
        if (Clock.Time >= nextTurnTime)
        {
            nextTurnTime = Clock.Time + interval;
            // Calculate the angle again from the current pose. The animation has just set this pose, so the turn of the previous frame is not in it.
            wantedTurn = isStanding && !Unit.IsBoss && Unit.Appearance.Movement is { WeaponEffects.Blade: var (hilt, tip) } && hilt != tip ? FindTurn(tip) : 0;
        }
        currentTurn = float.Lerp(currentTurn, wantedTurn, 1 - MathF.Exp(-speed * Clock.Delta));
        Model.RootTransform.Rotation = Angles.AroundAxis(Vector3.UnitY, currentTurn) * Model.RootTransform.Rotation;
    }

    /// <summary>
    /// Returns the smallest angle by which the unit must turn so that its weapon touches no other unit, in degrees; 0 if there is no such angle.
    /// </summary>
    /// <param name="tip">Position of the weapon's tip without the turn.</param>
    float FindTurn(Vector3 tip)
    {
        const float largest = 75, margin = 0.1f;
        var position = Model.Transform.Position;
        var (reach, direction) = (Tools.GetDistanceHorizon(position, tip), CameraPose.GetYaw(tip - position));
        var blocked = new List<(float Turn, float HalfWidth)>();
        foreach (var other in Unit.Fight.Characters.AliveList)
        {
            if (other == Unit || other.model is not { Transform.Position: var beside } || MathF.Abs(beside.Y - position.Y) >= Unit.ColliderHeight) continue;
            var (distance, room) = (Tools.GetDistanceHorizon(position, beside), other.ColliderRadius + margin);
            if (distance < reach + room)
                blocked.Add((Angles.Difference(direction, CameraPose.GetYaw(beside - position)), float.RadiansToDegrees(MathF.Asin(MathF.Min(room / distance, 1)))));
        }
        return blocked.SelectMany(static other => (float[])[other.Turn - other.HalfWidth, other.Turn + other.HalfWidth]).Append(0)
            .Where(turn => MathF.Abs(turn) <= largest && blocked.TrueForAll(other => MathF.Abs(Angles.Difference(other.Turn, turn)) >= other.HalfWidth - 0.01f))
            // Prefer the side to which the unit has already turned. Otherwise, a unit between two others would turn back and forth.
            .OrderBy(turn => MathF.Abs(turn) + MathF.Abs(turn - currentTurn) / 2).FirstOrDefault();
    }

    /// <summary>Moves a standing unit aside while the attacker passes, and back again afterwards.</summary>
    void StepAside(bool isStanding)
    {
        const float speed = 18;
        var (position, wanted) = (Model.Transform.Position, Vector3.Zero);
        if (isStanding && Unit.Fight.nowActionCharacter is { Appearance.IsActing: true, model.Transform.Position: var passing } acting && acting != Unit
            && MathF.Abs(passing.Y - position.Y) < Unit.ColliderHeight)
        {
            var missing = Unit.ColliderRadius + acting.ColliderRadius - Tools.GetDistanceHorizon(passing, position);
            wanted = Tools.GetDirectionHorizon(passing, position) * MathF.Max(missing, 0);
        }
        sideStep = Vector3.Lerp(sideStep, wanted, 1 - MathF.Exp(-speed * Clock.Delta));
        Model.RootTransform.Position += sideStep;
    }

    void ScheduleIdle() => nextIdleTime = Clock.Time + Chance.Between(5f, 16f);

    /// <summary>Returns the unit to look at; null for none. It is usually the unit whose turn it is. That unit itself looks at its target.</summary>
    Character? SelectWatchedUnit()
    {
        var fight = Unit.Fight;
        var acting = fight.nowActionCharacter;
        if (acting == Unit) return fight.clickTargets.FirstOrDefault();
        if (acting is { Appearance.IsActing: true } || Chance.Between(0, 10) < 6) return acting;
        var others = fight.Characters.AliveList;
        return Chance.Between(0, 2) == 0 || others.Count == 0 ? null : others[Chance.Between(0, others.Count)];
    }
}
