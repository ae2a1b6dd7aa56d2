namespace Kelto.BattleScene;

/// <summary>What has to be in the picture.</summary>
readonly record struct Body(Vector3 Feet, float Radius, float Height)
{
    /// <summary>What anybody has round her, for weapons and signs.</summary>
    const float Room = 0.6f;

    /// <summary>How much of the picture belongs to what is told over her head.</summary>
    public float Signs { get; init; }

    public Vector3 Top => Feet + Vector3.UnitY * (Height + Signs);

    public Vector3 Shins => Feet + Vector3.UnitY * (Height * 0.1f);

    public Vector3 Chest => Feet + Vector3.UnitY * (Height * 0.35f);

    public Vector3 Head => Feet + Vector3.UnitY * (Height * 0.65f);

    /// <summary>Somebody where she is seen.</summary>
    public static Body Of(Character unit) => At(unit, unit.model?.Transform.Position ?? unit.Position);

    public static Body At(Character unit, Vector3 feet) => new(feet, unit.ColliderRadius + Room, unit.ColliderHeight + Room);

    /// <summary>Her face and what she does with her arms.</summary>
    public Body Bust => new(Vector3.Lerp(Feet, Top, 0.3f), Radius - Room / 2, (Height - Room) * 0.75f);

    /// <summary>With room for the numbers that rise over her.</summary>
    public Body Struck => this with { Signs = Room };
}
