using System.Collections;

namespace Kelto.BattleScene;

// Her ultimate, on the field: she gathers her strength, strikes whom she aims at, and leaps home.
public abstract partial class IMovement
{
    /// <summary>So far from her target stands who throws.</summary>
    const float ThrowingDistance = 1.8f;

    /// <summary>How far she who throws stays away from rocks.</summary>
    const float Berth = 0.8f;

    /// <summary>How high she leaps back to her place, and from how far one sees that after her ultimate.</summary>
    const float HomeHeight = 1.4f, HomeLeap = 0.8f;

    const float LandingTime = 0.25f;

    const string Blow = "Ultimate02", Done = "Ultimate03";

    /// <summary>Where its clip marks a "pass", she runs past her target, and stands before whoever looks on when the blow breaks loose behind her.</summary>
    public bool Passes => Model.Animator?.TimeOf(Blow, "pass") is not null;

    static Vector3 ToPlayer => (-Camera!.MainCamera.Transform.Forward with { Y = 0 }).Normalized();

    public IEnumerator Gather() => Pose("Ultimate01");

    /// <summary>Strikes from where she stands.</summary>
    /// <returns>When everybody has felt it.</returns>
    public float Begin(string strike)
    {
        if (firstClickEnemy.model is { } target) Strokes.Warn(target);
        BeginStrike(firstAttackAction, strike);
        return Model.Animator?.GetAttackMotionBehaviour(strike)?.Main.GetDamageTextDelayTime() ?? 0;
    }

    /// <summary>
    /// Where she stands to strike: beside her target on the side from which she comes, or on the other if there is no room, so that neither hides the other,
    /// nor turns her back to the player. Who passes it comes to stand before it.
    /// </summary>
    /// <param name="ahead">How the player looks at them.</param>
    public Vector3 FindFooting(Vector3 ahead)
    {
        const float far = 4, beside = 0.1f, before = 2.5f;
        var (target, nearer) = (firstClickEnemy, Passes ? before : beside);
        var aside = Vector3.Cross(Vector3.UnitY, ahead);
        if (Vector3.Dot(Place - target.Position, aside) < 0) aside = -aside;
        Vector3[] ways = [Vector3.Normalize(aside - ahead * nearer), Vector3.Normalize(-aside - ahead * nearer)];
        if (Owner.characterRoute is MeleeWeaponRT route)
            return ways.Select(way => (Way: way, Place: route.FindFooting(target.Position + way * far, target)))
                .MaxBy(footing => MathF.Round(Vector3.Dot(footing.Way, Tools.GetDirectionHorizon(target.Position, footing.Place)), 1)).Place;
        var places = Array.ConvertAll([.. ways, aside, -aside], way => target.Position + way * ThrowingDistance);
        var place = Array.Find(places, IsOpen) is var free && free != Vector3.Zero ? free : places[0];
        return place with { Y = Owner.Fight.Terrain.GetHeight(place) };

        // Beside a rock, it would hide her.
        bool IsOpen(Vector3 place) => !Tools.PointIntersectBattleCollider(place, Owner.ColliderRadius + Berth, Owner.Fight.Terrain.PredictivePathBattleHDO)
            && Owner.Fight.Characters.StandingList.TrueForAll(unit => unit == Owner || Tools.GetDistanceHorizon(unit.Position, place) > unit.ColliderRadius + Owner.ColliderRadius);
    }

    /// <summary>Strikes from there at once: nobody has seen her come. Who passes her target runs a little past whoever looks on, too, and looks back over her shoulder.</summary>
    /// <returns>When everybody has felt it.</returns>
    public float BeginUltimate(Vector3 footing)
    {
        const float past = 30;
        Place = footing;
        Model.Transform.Rotation = Angles.Looking(Passes ? Vector3.Transform(ToPlayer, Angles.About(Vector3.UnitY, past)) : Tools.GetDirectionHorizon(footing, firstClickEnemy.Position));
        if (Model.Animator?.TimeOf(Blow, "pass") is { } pass) Start(Startle(pass));
        return Begin(Blow);
    }

    /// <summary>Something has gone past all whom she is about to strike: they start back, look up for it, and brace themselves.</summary>
    IEnumerator Startle(float pass)
    {
        const float later = 0.1f;
        yield return Wait.Seconds(pass + later);
        foreach (var unit in firstAttackAction.damageActions.Where(static hit => !hit.isMiss).Select(static hit => hit.underer!).Distinct())
            if (unit.Faction != Owner.Faction) PlayAt(unit, unit.Position, "Startled");
    }

    /// <summary>It is done: deep down in the storm of it she leaves her target to itself, turns to whoever looks on, and rises.</summary>
    public void Finish()
    {
        const float aside = 0.5f;
        Model.SetTrigger(Done);
        Start(TurnTo(Tools.GetDirectionHorizon(Place, firstClickEnemy.Position) * aside + ToPlayer, LateTurn));
    }

    /// <param name="isPortrayed">One sees her from nearby, and no more than the end of her way.</param>
    public IEnumerator LeapHome(bool isPortrayed = false)
    {
        if (Owner.IsDead || Stay()) yield break;
        if (isPortrayed)
        {
            var way = Place - Owner.Position;
            Place = Owner.Position + way.Normalized() * MathF.Min(way.Length(), HomeLeap);
            Model.Transform.Rotation = Angles.Looking(Tools.GetDirectionHorizon(Owner.Position, firstClickEnemy.Position));
            Camera?.CutToLanding(Owner, firstAttackAction.damageActions.Select(static hit => hit.underer!));
        }
        // At a new wave whom she has struck is gone, and those who had no turn yet leap home as well.
        var foe = roundAction.attackActions is [{ underer: { IsDead: false } struck }, ..] ? struck
            : Owner.Fight.Characters.AliveList.Where(unit => unit.Faction != Owner.Faction).MinBy(unit => Tools.GetDistanceHorizon(unit.Position, Owner.Position));
        if (foe is not null) Face(foe.Position);
        var (start, seconds) = (Place, GetAnimatorStateLength("AtkFall01_01"));
        Model.SetTrigger("AtkFall01_01");
        for (var time = 0f; time < seconds; time += Clock.Delta)
        {
            Place = PredictivePath.Parabola(start, Owner.Position, isPortrayed ? HomeHeight / 4 : HomeHeight, time / seconds);
            yield return null;
        }
        Place = Owner.Position;
        Model.SetTrigger(StateAt(Owner.Position, "AtkFall01_02"));
        yield return Wait.Seconds(LandingTime);
        SetStandType(Owner, Owner.Position, false);
    }
}
