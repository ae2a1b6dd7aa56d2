namespace Kelto.BattleScene;

/// <summary>
/// What somebody does in a battle besides her movements: while she waits she looks after whoever acts and moves about a little, at her own pace;
/// what a blow does to her body lies over the movement in which she feels it.
/// </summary>
public sealed class Presence : Component
{
    const string chest = "Hips/Waist/Chest";

    static readonly string[] restless = ["Rest01", "Rest02", "Rest03"];

    Gaze? gaze;
    Arm? arm;
    Character? watched;
    float watchesUntil, restsUntil;
    Recoil? recoil;

    /// <summary>How far she has stepped aside.</summary>
    Vector3 aside;

    public Character Unit { get; set; } = null!;

    /// <summary>On whose shoulder she lays her left hand, now that they have won.</summary>
    public Character? Friend { get; set; }

    CharacterModel Model => Unit.model!;

    /// <summary>A blow comes from a place.</summary>
    /// <param name="force">1 for a usual one.</param>
    public void Push(Vector3 from, float force) => (recoil ??= new Recoil(Unit)).Begin(from, force);

    protected override void OnStarted()
    {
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
        gaze?.Follow(FindSight(isStanding || Model.IsPlayingAnimation("Stand02")));
        if (Clock.Time > restsUntil)
        {
            if (isStanding) Model.SetTrigger(restless[Chance.Between(0, restless.Length)]);
            RestLater();
        }
        if (Friend is not null) Embrace(Friend);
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

    /// <summary>Her wrist behind the shoulder that is nearer, her fingers over it.</summary>
    void Embrace(Character friend)
    {
        const float above = 0.03f, behind = 0.06f;
        if (friend.model is not { RootTransform: var body }) return;
        arm ??= new Arm(Model.RootTransform.Child($"{chest}/Shoulder_L/UpperArm_L")!);
        var shoulder = new[] { 'L', 'R' }.Select(side => body.Child($"{chest}/Shoulder_{side}/UpperArm_{side}")!.Position).MinBy(place => Vector3.Distance(place, Model.Transform.Position));
        var ahead = friend.model.Transform.Forward;
        arm.Reach(shoulder + Vector3.UnitY * above - ahead * behind, ahead - Vector3.UnitY / 2);
    }

    /// <summary>Whoever rejoices does so with the player, or with a friend, but so that one sees her face.</summary>
    Vector3? FindSight(bool isWaiting)
    {
        const float open = 0.55f, chin = 0.5f;
        if (Model.IsPlayingAnimation("Together") && Friend?.model is { } friend && Core.GetSystem<BattleCameraSystem>()?.MainCamera.Transform is { } eye)
        {
            var head = friend.GetEffectPosition(BodyParts.Head);
            return head + (eye.Position - head).Normalized() * open - Vector3.UnitY * chin;
        }
        if (Model.IsPlayingAnimation("Victory") || Model.IsPlayingAnimation("Cheering"))
            return Core.GetSystem<BattleCameraSystem>()?.MainCamera.Transform.Position;
        return isWaiting ? watched?.model?.GetEffectPosition(BodyParts.Head) : null;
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
