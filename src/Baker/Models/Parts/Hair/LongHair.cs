namespace Baker.Models;

/// <summary>Straight, loose hair down the back and over the shoulders.</summary>
sealed class LongHair : Part
{
    /// <summary>How far below the center of the head the hair ends, in model units.</summary>
    public float Length { get; set; } = 0.55f;

    /// <summary>Extra distance between hair and head where the hair is widest, in model units.</summary>
    public float Volume { get; set; } = 0.02f;

    public int Locks { get; set; } = 13;

    /// <summary>Angle between the front of the head and the beginning of the hair on each side, in degrees. 82 leaves the ears visible.</summary>
    public float From { get; set; } = 82;

    public override bool IsInEveryOutfit => true;

    public override void Build(CharacterBuilder character)
    {
        var mesh = PrepareMesh(character);
        const int stations = 13;
        var rings = new Ring[stations];
        for (var i = 0; i < Locks; i++)
        {
            var color = character.Parameters.Hair * (0.94f + 0.12f * MathF.Sin(i * 2.9f));
            mesh.Brush = mesh.Brush with { Color = color, EndColor = color * 1.2f };
            // The locks form two layers. The outer layer is shorter, so that the lower edge of the hair is not one line.
            var t = i / (Locks - 1f);
            var yaw = From + (360 - 2 * From) * t;
            // Locks of hair beside the face lie close to it.
            var volume = Volume * (1 - 0.6f * MathF.Pow(MathF.Abs(t * 2 - 1), 4));
            var layer = i % 2;
            var fall = Length * (0.86f + 0.10f * MathF.Cos(i * 2.4f) - 0.10f * layer) * (1 - 0.26f * MathF.Pow(MathF.Abs(t * 2 - 1), 3));
            for (var k = 0; k < stations; k++)
            {
                // Place more cross-sections of the lock near the top of the head, where the hair curves most.
                var s = MathF.Pow(k / (stations - 1f), 1.5f);
                var height = CharacterBuilder.SkullHeight - (fall + CharacterBuilder.SkullHeight) * s;
                var offset = 0.024f + 0.010f * layer + Hair.ExtraThickness(height) + volume * MathF.Sin(MathF.Min(1, s * 1.25f) * MathF.PI);
                var shape = s < 0.7f ? 0.25f + 0.35f * Curve.Step(0, 0.06f, s) + 0.4f * MathF.Sin(s / 0.7f * MathF.PI / 2) : MathF.Cos((s - 0.7f) / 0.3f * MathF.PI / 2 * 0.95f);
                var position = CharacterBuilder.PointOnHead(yaw, height, offset, -0.02f);
                position.Z -= 0.02f * Curve.Step(0.35f, 0.8f, s) * (0.5f - 0.5f * MathF.Cos(Curve.Radians(yaw)));
                rings[k] = new Ring(position, 0.058f * shape, 0.020f * (0.2f + 0.8f * shape));
            }
            var (sin, cos) = MathF.SinCos(Curve.Radians(yaw));
            mesh.Loft(7, 2, new Vector3(cos, 0, -sin), rings, 0, 0.6f);
            // Let the light fall on all locks of hair as on one round shape, but with highlights at different heights.
            mesh.RoundNormals(CharacterBuilder.HeadCenter + new Vector3(0, 0.035f * MathF.Sin(i * 2.6f), 0), point => 0.8f * Curve.Step(0.06f, 0.15f, point.Y - CharacterBuilder.HeadCenter.Y));
            mesh.RoundNormals(CharacterBuilder.HeadCenter - new Vector3(0, 0.18f + 0.07f * MathF.Sin(i * 2.6f), 0.06f),
                point => 0.7f * Curve.Step(0.08f, -0.06f, point.Y - CharacterBuilder.HeadCenter.Y));
        }
        mesh.OutlineFactorAt = null;
    }

    /// <summary>Prepares the mesh for long hair. It swings with its own joints, and has no outline at the head, where the locks begin.</summary>
    public static MeshBuilder PrepareMesh(CharacterBuilder character)
    {
        var (head, tail, end) = (character.Skeleton["Head"], character.Skeleton["Tail"], character.Skeleton["Tail2"]);
        var mesh = character.SetMaterial(character.Parameters.Hair, Matter.Hair, point => point.Y > 1.2f
            ? SkinWeights.Blend(head, tail, Curve.Step(1.42f, 1.25f, point.Y) * 0.5f)
            : new SkinWeights(head, 0.5f - 0.35f * Curve.Step(1.2f, 0.95f, point.Y), tail, 0.5f, end, 0.35f * Curve.Step(1.2f, 0.95f, point.Y)));
        mesh.OutlineFactorAt = point => 0.6f * Curve.Step(0.14f, 0.04f, point.Y - CharacterBuilder.HeadCenter.Y);
        return mesh;
    }
}
