namespace Kelto.BattleScene;

/// <summary>The space that a unit or an object needs in a camera view, as an upright cylinder. All sizes are in world units.</summary>
public readonly record struct Body(Vector3 Feet, float Radius, float Height)
{
    /// <summary>Additional space around each unit for its weapon, in world units.</summary>
    const float WeaponSpace = 0.6f;

    /// <summary>Additional height above the unit's head for the health bar and icons, in world units.</summary>
    public float SpaceAbove { get; init; }

    public Vector3 Top => Feet + Vector3.UnitY * (Height + SpaceAbove);

    public Vector3 Shins => Feet + Vector3.UnitY * (Height * 0.1f);

    public Vector3 Chest => Feet + Vector3.UnitY * (Height * 0.35f);

    public Vector3 Head => Feet + Vector3.UnitY * (Height * 0.7f);

    /// <summary>Returns the space that a unit needs in the view, with its feet where its model is now.</summary>
    public static Body Of(Character unit) => At(unit, unit.model?.Transform.Position ?? unit.Position);

    public static Body At(Character unit, Vector3 feet) => new(feet, unit.ColliderRadius + WeaponSpace, unit.ColliderHeight + WeaponSpace);

    /// <summary>Returns the space that a unit's model fills. It can be much wider than the unit's collider, for example because of a hat.</summary>
    public static Body Shape(Character unit)
    {
        var size = unit.model?.BodyRenderer is ModelRenderer { Mesh: { } mesh } ? mesh.Bounds.Size : new Vector3(unit.ColliderRadius * 2, unit.ColliderHeight, 0);
        return Of(unit) with { Radius = MathF.Max(size.X, size.Z) / 2, Height = size.Y };
    }

    /// <summary>Returns a small space at the point where the attacker's weapon touches the target.</summary>
    public static Body OfContact(Body attacker, Body target)
    {
        const float width = 0.3f, height = 1.2f;
        var direction = Tools.GetDirectionHorizon(target.Feet, attacker.Feet);
        return new Body(target.Feet + direction * MathF.Min(target.Radius, Vector3.Distance(attacker.Feet, target.Feet) / 2), width, height);
    }

    /// <summary>Returns the space around the unit's hip, which moves with the unit's animation.</summary>
    public static Body OfHip(Character unit) => new(unit.Appearance.GetHipPosition() - Vector3.UnitY * WeaponSpace, WeaponSpace, WeaponSpace * 2);

    /// <summary>Returns the space around the unit's head, which moves with the unit's animation.</summary>
    public static Body Face(Character unit)
    {
        const float size = 0.4f;
        return unit.model is { } model ? new Body(model.GetEffectPosition(BodyParts.Head) - Vector3.UnitY * size, size, size * 2) : Of(unit);
    }

    /// <summary>Returns the space that a defeated unit needs to fall down in any direction.</summary>
    public static Body Falling(Character unit)
    {
        var (shape, hip) = (Shape(unit), unit.Appearance.GetHipPosition());
        var reach = MathF.Max(shape.Radius, shape.Height / 2);
        return new Body(hip with { Y = MathF.Max(shape.Feet.Y, hip.Y - reach) }, reach, reach);
    }

    /// <summary>Returns whether this body hides a point, because it is between the point and the camera.</summary>
    /// <param name="cameraPosition">Position of the camera.</param>
    public bool Hides(Vector3 cameraPosition, Vector3 point)
    {
        // Ignore a body that is almost as far away as the point. It belongs to the same unit, or to a unit beside it. The number is a fraction (0 to 1) of the
        // point's distance.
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

    /// <summary>The same body with additional space above it for the health bar and the damage numbers.</summary>
    public Body WithBarSpace => this with { SpaceAbove = 0.3f };

    /// <summary>Returns the space that a unit's model fills, with additional space for its weapon.</summary>
    public static Body OfArmedUnit(Character unit)
    {
        const float arms = 0.3f;
        var shape = Shape(unit);
        return shape with { Radius = shape.Radius + arms, Height = shape.Height + arms };
    }

    /// <summary>Returns the space that a unit fills while it holds its weapon in front of it.</summary>
    public static Body OfAttackingUnit(Character unit)
    {
        const float reach = 0.5f;
        var body = OfArmedUnit(unit);
        return body with { Feet = body.Feet + unit.Forward * reach, Radius = body.Radius + reach };
    }
}
