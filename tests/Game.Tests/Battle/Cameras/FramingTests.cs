/*
 * Tests the framing of units, once with a bare Framing object and otherwise in battles with random
 * positions. For each attack, the battle test places the units, lets AISystem choose target and
 * landing, starts the attack and then looks at its frames. The HitShown handler passes the latest
 * hit to that loop through captured variables. FindFault judges the frame of a hit and IsFaceSeen
 * the short time after it; faults are collected and asserted at the end, so one run reports them
 * all.
 */
using Kelto.BattleScene;
using static Kelto.Tests.BattleField;

namespace Kelto.Tests;

/// <summary>
/// Checks the view of attacks from random positions. At the moment of the hit, the attacker and the target must be completely visible and large enough. After
/// that, the face of the target must stay visible.
/// </summary>
public sealed class FramingTests
{
    static BattleCameraSystem Camera => Core.GetSystem<BattleCameraSystem>()!;

    [Fact]
    public void WiderArenaMarginMovesCameraAway()
    {
        using var world = new World();
        var camera = new SceneObject("Camera").Add<Camera>();
        Body[] bodies = [new(Vector3.Zero, 0.5f, 1.8f), new(new Vector3(3, 0, 0), 0.5f, 1.8f)];
        // The margin must add to the distance one to one: raising it from 3 to 7 moves the camera
        // 4 units further away.
        Assert.Equal(4, Find(margin: 7) - Find(margin: 3), 0.01f);

        float Find(float margin)
            => new Framing(new Fight { Radius = 50 }, camera, new CameraData { ScreenEdgeBuffer = margin, LengthMax = 40 }).Fit(new CameraView(), 0, bodies).Distance;
    }

    [Theory]
    [InlineData(1021)]
    [InlineData(1071)]
    [InlineData(1101)]
    [InlineData(1221)]
    [InlineData(1261)]
    [InlineData(1331)]
    public void AttackerAndTargetAreCompletelyVisible(int battlefield) => GameClient.Play(async game =>
    {
        const int attacks = 20;
        const float reactionSeconds = 0.3f;
        await StartTestBattle(game, [battlefield], level: 20, 1, 3, 5, 6, 4);
        await game.Until(static () => Manager.currentState is ClickEnemyBattleState);
        // The battlefield number is also the seed, so each battlefield gets its own repeatable
        // series of random numbers.
        var (fight, dice, faults, seen) = (Manager.Fight, new Random(battlefield), new List<string>(), 0);
        var (target, hitTime, isNew) = ((Character?)null, 0f, false);
        fight.Overrides.EnableAlwaysApply(true);
        fight.Overrides.GMDamageRelated(1, false, false, false);
        fight.Overrides.GMCounter(false, -1, false);
        fight.Overrides.GMIntercept(false, -1, false);
        fight.Rules.HitShown += hit =>
        {
            // Ignore hits on other units, for example by a status effect or by a collision.
            if (Manager.currentState is not CharacterActingState || !fight.clickTargets.Contains(hit.underer)) return;
            seen++;
            (target, hitTime, isNew) = (hit.underer, Clock.Time, true);
        };
        for (var attack = 0; attack < attacks; attack++)
        {
            foreach (var unit in fight.Characters.AliveList) Put(unit);
            var actor = fight.Characters.AliveList[dice.Next(fight.Characters.AliveList.Count)];
            var others = fight.Characters.AliveList.FindAll(unit => unit.Faction != actor.Faction);
            fight.clickTargets.Clear();
            // Put makes each unit the acting one in turn, so the real actor can be set only after
            // all units are placed.
            fight.nowActionCharacter = actor;
            Core.GetSystem<AISystem>()!.SelectTargetAndLanding(actor, others[dice.Next(others.Count)]);
            // The choice may leave no target from these positions, and the attack is then skipped.
            // The count after the loop demands at least 10 hits, so the test cannot pass by
            // skipping.
            if (fight.clickTargets.Count == 0) continue;
            Manager.ChangeState(new CharacterComputeState());
            // Clearing target makes the loop pass over the frames before the first hit. A continue
            // still runs the iterator, so a frame passes in that case too.
            for (target = null; Manager.currentState is not (ClickEnemyBattleState or AIState); await game.Frames(1))
            {
                if (target is null) continue;
                // If the target is far away, a separate view shows only the target.
                if (isNew && FindFault(Camera.SingleUnit == target ? [target] : [actor, target]) is { } fault) faults.Add($"{actor.Name} -> {target.Name}: {fault}");
                if (Clock.Time < hitTime + reactionSeconds && !IsFaceSeen(target)) faults.Add($"{actor.Name} -> {target.Name}: the target's face leaves the screen");
                isNew = false;
            }
        }
        Assert.True(seen >= attacks / 2);
        Assert.Empty(faults);

        void Put(Character unit)
        {
            fight.nowActionCharacter = unit;
            var position = unit.Position;
            do
            {
                position = Vector3.Transform(Vector3.UnitZ * (fight.Radius * MathF.Sqrt(dice.NextSingle())), Angles.AroundAxis(Vector3.UnitY, dice.Next(360)));
                // The ground height is set before the overlap check, so the check gets the final
                // position.
                position.Y = fight.Terrain.GetHeight(position);
            }
            while (Core.GetSystem<ClickFallSystem>()!.CheckOverLap(position));
            // The model is moved together with the unit, because FindFault reads the feet from the
            // model's transform.
            unit.Position = unit.model!.Transform.Position = position;
        }
    });

    static bool IsFaceSeen(Character unit)
    {
        // In a close-up, the edge of the screen may cut through the hair, so check only the middle of the face.
        var size = Camera.IsCloseUp ? 0 : 0.35f;
        // The face is tested at two points beside its centre, along the camera's right. With size
        // 0, both fall on the centre.
        var (face, aside) = (unit.model!.GetEffectPosition(BodyParts.Head), Camera.MainCamera.Transform.Right * size);
        return Array.TrueForAll<Vector3>([face - aside, face + aside], point => Camera.MainCamera.WorldToScreen(point) / new Vector3(Screen.Size, 1) is { X: > 0 and < 1, Y: > 0 and < 1, Z: > 0 });
    }

    /// <summary>Returns what is wrong with the view of these units; null if the view is correct.</summary>
    static string? FindFault(Character[] fighters)
    {
        // These limits are fractions of the screen: the extent of the whole group, the height of
        // each unit, and the sideways gap between two units.
        const float min = 0.35f, smallest = 0.18f, apart = 0.07f;
        // low starts at the top corner and high at the bottom one, so the first point inside the
        // screen replaces both.
        var (cameraTransform, low, high) = (Camera.MainCamera.Transform, Vector2.One, Vector2.Zero);
        foreach (var unit in fighters)
        {
            var (feet, aside) = (unit.model!.Transform.Position, cameraTransform.Right * unit.ColliderRadius);
            var head = feet + Vector3.UnitY * unit.ColliderHeight;
            // The four points are the corners of an upright rectangle that faces the camera, two
            // collider radii wide and one collider height tall.
            foreach (var point in (Vector3[])[feet - aside, feet + aside, head - aside, head + aside])
            {
                var pixel = Camera.MainCamera.WorldToScreen(point);
                var position = new Vector2(pixel.X, pixel.Y) / Screen.Size;
                if (position is not { X: > 0 and < 1, Y: > 0 and < 1 }) return $"{unit.Name} is cut at {position}";
                if (Hits.First(new Vector2(pixel.X, pixel.Y)) is { } panel) return $"{panel.Object.Name} covers {unit.Name}";
                (low, high) = (Vector2.Min(low, position), Vector2.Max(high, position));
            }
            var height = (Camera.MainCamera.WorldToScreen(head).Y - Camera.MainCamera.WorldToScreen(feet).Y) / Screen.Size.Y;
            if (height < smallest) return $"{unit.Name} takes {height} of the screen's height";
            // The view of the body is tested at 60 percent of its height, in the middle and half a
            // radius to each side. One blocked point is a fault, but a stone that has faded does
            // not count.
            var chest = Vector3.Lerp(feet, head, 0.6f);
            foreach (var point in (Vector3[])[chest, chest - aside / 2, chest + aside / 2])
                if (unit.Fight.Terrain.battleColliderList.Exists(piece => piece.Object.Get<SceneryFade>() is not { IsFaded: true } && piece.IntersectSegment(cameraTransform.Position, point, out _)))
                    return $"a stone hides {unit.Name}";
        }
        // The gap is checked only for a pair; a view of a single unit skips it.
        if (fighters is [var one, var other] && MathF.Abs(AcrossOf(one) - AcrossOf(other)) < apart)
            return $"{one.Name} and {other.Name} are behind each other";
        var size = high - low;
        // The larger side decides: a pair that takes 0.4 of the width and 0.2 of the height
        // passes, because 0.4 is above 0.35.
        return MathF.Max(size.X, size.Y) < min ? $"they take {size} of the screen" : null;

        static float AcrossOf(Character unit) => Camera.MainCamera.WorldToScreen(unit.model!.Transform.Position + Vector3.UnitY).X / Screen.Size.X;
    }
}
