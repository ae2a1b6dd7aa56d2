namespace Kelto.BattleScene;

/// <summary>The space that must be visible for a unit or an object, as an upright cylinder. All sizes are in world units.</summary>
public readonly record struct Body(Vector3 Feet, float Radius, float Height)
{
    /// <summary>Additional space around each unit for its weapon, in world units.</summary>
    const float WeaponSpace = 0.6f;

    /// <summary>Additional height above the unit's head for the health bar and other signs, in world units.</summary>
    public float SpaceAbove { get; init; }

    public Vector3 Top => Feet + Vector3.UnitY * (Height + SpaceAbove);

    public Vector3 Shins => Feet + Vector3.UnitY * (Height * 0.1f);

    public Vector3 Chest => Feet + Vector3.UnitY * (Height * 0.35f);

    public Vector3 Head => Feet + Vector3.UnitY * (Height * 0.7f);

    /// <summary>Returns the space that a unit needs at the current position of its model.</summary>
    public static Body Of(Character unit) => At(unit, unit.model?.Transform.Position ?? unit.Position);

    public static Body At(Character unit, Vector3 feet) => new(feet, unit.ColliderRadius + WeaponSpace, unit.ColliderHeight + WeaponSpace);

    /// <summary>Returns the size of a unit's model. It can be much wider than the unit's collider, for example because of a hat.</summary>
    public static Body Shape(Character unit)
    {
        var size = unit.model?.BodyRenderer is ModelRenderer { Mesh: { } mesh } ? mesh.Bounds.Size : new Vector3(unit.ColliderRadius * 2, unit.ColliderHeight, 0);
        return Of(unit) with { Radius = MathF.Max(size.X, size.Z) / 2, Height = size.Y };
    }

    /// <summary>Returns the space in which the attacker's weapon touches the target.</summary>
    public static Body OfContact(Body attacker, Body target)
    {
        const float width = 0.3f, height = 1.2f;
        var direction = Tools.GetDirectionHorizon(target.Feet, attacker.Feet);
        return new Body(target.Feet + direction * MathF.Min(target.Radius, Vector3.Distance(attacker.Feet, target.Feet) / 2), width, height);
    }

    /// <summary>Returns the space around the unit's hip. It follows the animation.</summary>
    public static Body OfHip(Character unit) => new(unit.Appearance.GetHipPosition() - Vector3.UnitY * WeaponSpace, WeaponSpace, WeaponSpace * 2);

    /// <summary>Returns the space around the unit's head, without the rest of its body. It follows the animation.</summary>
    public static Body Face(Character unit)
    {
        const float size = 0.4f;
        return unit.model is { } model ? new Body(model.GetEffectPosition(BodyParts.Head) - Vector3.UnitY * size, size, size * 2) : Of(unit);
    }

    /// <summary>Returns the space of a unit that falls. The space is wide enough for a fall in any direction.</summary>
    public static Body Falling(Character unit)
    {
        var (shape, hip) = (Shape(unit), unit.Appearance.GetHipPosition());
        var reach = MathF.Max(shape.Radius, shape.Height / 2);
        return new Body(hip with { Y = MathF.Max(shape.Feet.Y, hip.Y - reach) }, reach, reach);
    }

    /// <summary>Returns whether this body is between the camera and a point.</summary>
    /// <param name="cameraPosition">Position of the camera.</param>
    public bool Hides(Vector3 cameraPosition, Vector3 point)
    {
        // A body at almost the same distance as the point doesn't hide it: it is the same unit, or one beside it.
        const float beside = 0.97f;
        var (direction, middle) = (Tools.OnFloor(point - cameraPosition), Tools.OnFloor(Feet - cameraPosition));
        var length = direction.Length();
        var (passed, aside) = (Vector2.Dot(middle, direction) / length, MathF.Abs(middle.X * direction.Y - middle.Y * direction.X) / length);
        if (passed < 0 || passed > length * beside || aside > Radius) return false;
        var half = MathF.Sqrt(Radius * Radius - aside * aside);
        return HeightAt(passed + half) < Feet.Y + Height && HeightAt(passed - half) > Feet.Y;

        float HeightAt(float distance) => float.Lerp(cameraPosition.Y, point.Y, Math.Clamp(distance / length, 0, 1));
    }

    /// <summary>The upper part of the body, with the face and the arms.</summary>
    public Body UpperBody => new(Vector3.Lerp(Feet, Top, 0.3f), Radius - WeaponSpace * 0.8f, (Height - WeaponSpace) * 0.75f);

    /// <summary>The same body with space above it for the health bar and the damage numbers.</summary>
    public Body WithBarSpace => this with { SpaceAbove = 0.3f };

    /// <summary>Returns the size of a unit's model with additional space for its weapon.</summary>
    public static Body OfArmedUnit(Character unit)
    {
        const float arms = 0.3f;
        var shape = Shape(unit);
        return shape with { Radius = shape.Radius + arms, Height = shape.Height + arms };
    }

    /// <summary>Returns the space of a unit that holds its weapon in front of it.</summary>
    public static Body OfAttackingUnit(Character unit)
    {
        const float reach = 0.5f;
        var body = OfArmedUnit(unit);
        return body with { Feet = body.Feet + unit.Forward * reach, Radius = body.Radius + reach };
    }
}
