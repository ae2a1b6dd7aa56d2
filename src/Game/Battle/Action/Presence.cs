namespace Kelto.BattleScene;

/// <summary>
/// What somebody does in a battle besides her movements: while she waits she looks after whoever acts and moves about a little, at her own pace;
/// what a blow does to her body lies over the movement in which she feels it.
/// </summary>
public sealed class Presence : Component
{
    static readonly string[] restless = ["Rest01", "Rest02", "Rest03"];

    Gaze? gaze;
    Character? watched;
    float watchesUntil, restsUntil;
    Recoil? recoil;

    /// <summary>How far she has stepped aside.</summary>
    Vector3 aside;

    public Character Unit { get; set; } = null!;

    CharacterModel Model => Unit.model!;

    /// <summary>A blow comes from a place.</summary>
    /// <param name="force">1 for a usual one.</param>
    public void Push(Vector3 from, float force) => (recoil ??= new Recoil(Unit)).Begin(from, force);

    protected override void OnStarted()
    {
        if (Unit.model is null) return;
        if (Model.GetBodyPartsTransform(BodyParts.Head).Parent is { Name: "Head" } head) gaze = new Gaze(Model.Transform, head);
        // Or all who stand together would breathe as one.
        if (Model.IsPlayingAnimation("Stand01")) Model.PlayAnimation("Stand01", Chance.Between(0f, 1f));
        RestLater();
    }

    protected override void OnAnimate()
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
        recoil?.Show();
        GiveWay(isStanding);
    }

    /// <summary>Whoever stands about steps aside for somebody who hurries past, and back again.</summary>
    void GiveWay(bool isStanding)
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
