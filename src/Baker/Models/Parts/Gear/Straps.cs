namespace Baker.Models;

/// <summary>Cords or belts across the chest: one, or two that cross.</summary>
sealed class Straps : Part
{
    public Vector3 Color { get; set; } = new(0.45f, 0.30f, 0.24f);

    /// <summary>Half the width of a strap, in model units.</summary>
    public float Width { get; set; } = 0.014f;
    public bool Crossed { get; set; } = true;

    public override void Build(CharacterBuilder character)
    {
        var torso = character.TorsoWeights();
        foreach (var side in Crossed ? CharacterBuilder.Sides : [1])
        {
            var path = new (float Yaw, float Height)[] { (200, 0.83f), (160, 0.93f), (125, 1.030f), (84, 1.072f), (48, 1.030f), (20, 0.965f), (-10, 0.895f), (-40, 0.835f), (-70, 0.800f) };
            var rings = path.Select(p => new Ring(character.PointOnTorso(p.Yaw * side, p.Height, side > 0 ? 0.026f : 0.022f), Width, 0.005f)).ToArray();
            character.SetMaterial(Color, Matter.Cloth, torso, 0.7f).Loft(6, 3, Vector3.UnitY, rings, 0.3f, 0.3f);
        }
    }
}
