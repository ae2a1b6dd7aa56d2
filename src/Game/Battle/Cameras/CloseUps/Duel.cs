namespace Kelto.BattleScene;

/// <summary>Finds camera positions for a close-up in which the faces of an attacker and its target are visible.</summary>
/// <param name="position">Position from which the attacker strikes.</param>
sealed class Duel(Framing framing, Character attacker, Vector3 position, Character target)
{
    /// <summary>Maximum distance between attacker and target at which one close-up can show both, in world units.</summary>
    public const float MaxPairDistance = 3.6f;

    /// <summary>
    /// To find the best view, the camera compares the penalties of several views. This is the penalty for a view from the other side of the two units. From
    /// there, the left unit would suddenly be on the right.
    /// </summary>
    public const float OtherSidePenalty = 25;

    /// <summary>
    /// To find the best view, the camera compares the penalties of several views. These are the penalties for each degree by which the camera turns:
    /// <c>TowardFace</c> if the companion's face becomes more visible, <c>TowardBack</c> if it becomes less visible.
    /// </summary>
    const float TowardFace = 0.5f, TowardBack = 1.6f;

    /// <summary>Angle of the camera if the settings of a view contain none, in degrees. It shows both units from the side.</summary>
    const float Profile = 90;

    /// <summary>If the result of <see cref="GetObstruction"/> is higher than this, one of the two units is not visible enough for a close-up.</summary>
    const float MaxObstruction = 70;

    readonly Body attackerBody = Body.At(attacker, position), targetBody = Body.Of(target);
    readonly List<Body> shapes = Framing.GetShapes(attacker, position, [target]);

    /// <summary>True if the attacker runs past its target during its ultimate. The camera then does not change to the other side of the units.</summary>
    public bool RunsPastTarget { get; } = attacker is { IsUseUlt: true, Appearance.RunsPastTarget: true };

    public bool IsNear => Vector3.Distance(attackerBody.Feet, targetBody.Feet) <= MaxPairDistance + attacker.ColliderRadius + target.ColliderRadius;

    /// <summary>
    /// True if the attacker is a companion, false if the target is one. The camera always shows more of the companion's face than of the enemy's.
    /// </summary>
    bool IsCompanion => attacker.Faction == Faction.Sabrel;

    float AttackYaw => CameraPose.GetYaw(targetBody.Feet - attackerBody.Feet);

    /// <summary>Finds the camera position from which both faces are best visible. If possible, the camera stays on its current side of the units.</summary>
    /// <returns>Null if one of the units is hidden in every view.</returns>
    public CameraPose? FindFaces(CameraView view, float yaw)
    {
        const float jump = 0.7f;
        // An ultimate starts with a jump, so the attacker needs more space above and behind it.
        var faces = GetRequiredBodies(attacker.IsUseUlt ? jump : 0);
        var contact = Body.OfContact(attackerBody, targetBody);
        var side = RunsPastTarget || Angles.Difference(AttackYaw, yaw) >= 0 ? 1 : -1;
        var aside = view.swing ?? Profile;
        if (!IsCompanion) aside = 180 - aside;
        var candidates = from climb in (float[])[0, 20]
            from swing in (float[])[0, 20, -20, 40, -40]
            from direction in RunsPastTarget ? [side] : (int[])[side, -side]
            let pose = framing.Fit(view with { raise = view.raise + climb }, AttackYaw + direction * (aside + swing), faces, lowered: 0)
            let hidden = GetObstruction(pose, attackerBody, targetBody)
            let detour = climb * 2 + MathF.Abs(swing) * (swing > 0 == IsCompanion ? TowardFace : TowardBack) + (direction == side ? 0 : OtherSidePenalty)
            select (pose, hidden, cost: detour + hidden * 2 + GetObstruction(pose, contact));
        var best = candidates.MinBy(static candidate => candidate.cost);
        return best.hidden > MaxObstruction ? null : best.pose;
    }

    /// <summary>
    /// Returns a camera position that is closer to the units and shows a little more of the companion's face. The camera does not turn if one unit would then
    /// hide the other.
    /// </summary>
    public CameraPose GetCloserView(CameraView view, CameraPose before)
    {
        const float round = 26, closer = 0.84f, higher = 0.12f;
        if (RunsPastTarget) return before with { Distance = before.Distance * closer, Center = before.Center + Vector3.UnitY * higher };
        var toFace = MathF.CopySign(round, Angles.Difference(AttackYaw, before.Yaw)) * (IsCompanion ? 1 : -1);
        var turned = From(before.Yaw + toFace);
        return GetObstruction(turned, attackerBody, targetBody) > MaxObstruction ? From(before.Yaw) : turned;

        CameraPose From(float yaw) => framing.Fit(view with { raise = before.Pitch }, yaw, GetRequiredBodies(), lowered: 0);
    }

    /// <summary>Returns two camera positions for an ultimate with a projectile: one for the attacker that throws it, and one for the target.</summary>
    public (CameraPose Hand, CameraPose Goal) GetProjectileViews(CameraView view, CameraPose before)
    {
        const float round = 28, jump = 0.3f;
        var start = attackerBody with { Feet = attackerBody.Feet - Tools.GetDirectionHorizon(attackerBody.Feet, targetBody.Feet) * jump };
        return (From(before.Yaw + MathF.CopySign(round, Angles.Difference(AttackYaw, before.Yaw)), attackerBody.UpperBody, start.UpperBody with { SpaceAbove = jump }),
            From(before.Yaw, GetVisiblePart(target, targetBody)));

        CameraPose From(float yaw, params ReadOnlySpan<Body> bodies) => framing.Fit(view with { raise = before.Pitch }, yaw, bodies, lowered: 0);
    }

    float GetObstruction(CameraPose pose, params ReadOnlySpan<Body> bodies) => framing.GetObstructionPenalty(pose.Position, bodies, shapes, Framing.FadingSceneryPenalty);

    /// <summary>Returns the space that both units need in the close-up. The target also needs space behind it, because the hit pushes it back.</summary>
    /// <param name="jump">
    /// Height of the attacker's jump before the strike, in world units. The jump starts the same distance behind the attacker's position.
    /// </param>
    Body[] GetRequiredBodies(float jump = 0)
    {
        const float recoil = 0.4f, rearing = 0.3f, lunge = 0.5f;
        var direction = Tools.GetDirectionHorizon(attackerBody.Feet, targetBody.Feet);
        if (RunsPastTarget) return [attackerBody, attackerBody with { Feet = attackerBody.Feet - direction * lunge }, targetBody];
        var back = targetBody with { Feet = targetBody.Feet + direction * recoil, SpaceAbove = targetBody.Height * rearing };
        return [GetVisiblePart(attacker, attackerBody), GetVisiblePart(attacker, attackerBody with { Feet = attackerBody.Feet - direction * jump }) with { SpaceAbove = jump },
            GetVisiblePart(target, back)];
    }

    /// <summary>
    /// Returns the part of a unit that must be visible in a close-up. For companions, this is the upper body. Enemies, and attackers that use their ultimate,
    /// are shown completely, because their faces can be anywhere.
    /// </summary>
    static Body GetVisiblePart(Character unit, Body body)
    {
        if (unit is { Faction: Faction.Sabrel, IsUseUlt: false }) return body.UpperBody;
        var shape = Body.Shape(unit);
        return body with { Radius = MathF.Max(body.UpperBody.Radius, shape.Radius), Height = MathF.Max(unit.ColliderHeight, shape.Height) };
    }
}
