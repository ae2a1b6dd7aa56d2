namespace Baker.Models;

/// <summary>A short cape that is pointed at the front and the back, with the character's emblem as a pattern. A crossed collar is visible above it.</summary>
sealed class Mantle : Part
{
    public Vector3 Color { get; set; } = new(0.14f, 0.20f, 0.42f);

    /// <summary>Color of a band along the hem; null for none.</summary>
    public Vector3? Band { get; set; }

    public override void Build(CharacterBuilder character)
    {
        var (chest, left, right) = (character.Skeleton["Chest"], character.Skeleton["UpperArm_L"], character.Skeleton["UpperArm_R"]);
        SkinWeights Hang(Vector3 point)
        {
            // The cloth on the shoulder moves with the shoulder. The hem moves less.
            var up = Curve.Step(0.93f, 1.03f, point.Y);
            return SkinWeights.Blend(chest, point.X < 0 ? left : right, Curve.Step(0.07f, 0.22f - 0.07f * up, MathF.Abs(point.X)) * (0.78f + 0.17f * up));
        }
        Ring[] rings = [new(0, 1, 0, 1, 1), new(0, 0, 0, 1, 1)];

        var mesh = character.SetMaterial(Color, Matter.Cloth, Hang);
        mesh.TextureCoordinatesAt = point =>
        {
            var (width, depth, middle) = At(point.Y);
            var angle = MathF.Atan2(point.X / width, (point.Z - middle) / depth);
            // The left half shows the same part of the texture as the right half, mirrored, so that there is no seam between them.
            return new Vector2(MathF.Abs(angle) / MathF.Tau * 8, (int)Strokes.Drape + 1 + Math.Clamp((Top(angle) - point.Y) / (Top(angle) - Hem(angle)), 0.02f, 0.96f));
        };
        mesh.Shell(0, 360, 64, 6, rings, 0.006f, (angle, fraction, _) => On(angle, fraction, 0), lining: Darker(Color));
        mesh.TextureCoordinatesAt = null;
        if (Band is { } band) character.SetMaterial(band, Matter.Cloth, Hang, 0.3f).Shell(0, 360, 64, 2, rings, 0.008f, (angle, fraction, _) => On(angle, 0.62f + 0.26f * fraction, 0.003f));
        character.SetMaterial(character.Parameters.Trim, Matter.Metal, Hang, 0.6f).Shell(0, 360, 64, 1, rings, 0.010f, (angle, fraction, _) => On(angle, 0.92f + 0.09f * fraction, 0.004f));

        static Vector3 On(float angle, float fraction, float offset)
        {
            var height = float.Lerp(Top(angle), Hem(angle), fraction);
            var ((sin, cos), (width, depth, middle)) = (MathF.SinCos(angle), At(height));
            return new Vector3(sin * (width + offset), height, middle + cos * (depth + offset));
        }

        // Returns the half width, half depth and middle (along z) of the cape at a height, in model units. The cape covers neck, shoulders and arms.
        static (float Width, float Depth, float Middle) At(float height)
        {
            var down = Math.Clamp((1.082f - height) / 0.15f, 0.001f, 1);
            return (0.062f + 0.169f * MathF.Pow(down, 0.42f), 0.056f + 0.070f * MathF.Pow(down, 0.6f), float.Lerp(-0.010f, 0.004f, down));
        }

        static float Top(float angle) => 1.080f - 0.172f * MathF.Pow(MathF.Max(0, 1 - Around(angle) * 2), 1.6f);
        static float Hem(float angle) => 0.915f - 0.105f * MathF.Max(0, 1 - Around(angle) / 0.28f) - 0.060f * MathF.Max(0, 1 - (1 - Around(angle)) / 0.4f);
        // Returns the position around the body, from 0 (front) to 1 (back).
        static float Around(float angle) => MathF.Abs(MathF.IEEERemainder(angle, MathF.Tau)) / MathF.PI;
    }
}
