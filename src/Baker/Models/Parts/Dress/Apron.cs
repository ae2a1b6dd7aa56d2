namespace Baker.Models;

/// <summary>A leather apron from chest to knee, with a flame on it.</summary>
sealed class Apron : Part
{
    public Vector3 Color { get; set; } = new(0.56f, 0.35f, 0.24f);
    public float Hem { get; set; } = 0.38f;

    public override void Build(CharacterBuilder character)
    {
        var torso = character.TorsoWeights();
        var bib = character.SetLeather(Color, torso, 0.7f);
        bib.Brush = bib.Brush with { Spread = 1 };
        // The upper half of the apron is narrower than the lower half and has round corners. It follows the curves of the body.
        bib.Shell(-46, 46, 17, 3, [new(0, 0.985f, 0, 1, 1), new(0, 0.92f, 0, 1, 1), new(0, 0.85f, 0, 1, 1), new(0, 0.77f, 0, 1, 1)], 0.006f, (angle, fraction, point) =>
        {
            var distanceFromMiddle = MathF.Abs(angle) / Curve.Radians(46);
            var yaw = angle * 180 / MathF.PI * float.Lerp(0.60f, 1, Curve.Step(0, 0.75f, fraction));
            return character.PointOnTorso(yaw, point.Y - 0.030f * MathF.Pow(distanceFromMiddle, 5) * (1 - fraction), float.Lerp(0.046f, 0.010f, Curve.Step(0.72f, 1, fraction))
                + 0.004f * fraction * MathF.Sin(angle * 9));
        }, Seam);
        foreach (var side in CharacterBuilder.Sides)
        {
            (float Yaw, float Height)[] path = [(25, 0.968f), (40, 1.020f), (64, 1.062f), (110, 1.074f), (160, 1.020f), (184, 0.930f), (196, 0.820f)];
            var strap = path.Select(p => new Ring(character.PointOnTorso(p.Yaw * side, p.Height, 0.026f), 0.013f, 0.005f)).ToArray();
            bib.Loft(6, 3, Vector3.UnitY, strap, 0.3f, 0.3f);
        }
        var skirt = character.SkirtWeights();
        bib = character.SetLeather(Color, skirt, 0.8f);
        bib.Brush = bib.Brush with { Spread = 2 };
        bib.Shell(-66, 66, 34, 3,
            [new(0, 0.745f, 0, 0.122f, 0.112f), new(0, 0.64f, 0, 0.154f, 0.146f), new(0, 0.50f, 0, 0.166f, 0.160f),
                new(0, Hem, 0, 0.172f, 0.170f)], 0.006f, Drape,
                (angle, fraction) => Seam(angle * 46 / 66, fraction) * (1.10f - 0.34f * Curve.Step(0.25f, 0.95f, 0.5f - Fold(angle) * 0.5f) * Curve.Step(0.05f, 0.6f, fraction)),
            lining: Darker(Color, 0.6f));
        // Add a golden flame that leans to one side.
        var flame = character.SetMaterial(character.Parameters.Trim, Matter.Cloth, skirt, 0.4f);
        flame.Loft(10, 3, Vector3.UnitX,
            [
                new(0, 0.455f, 0.168f, 0.020f, 0.004f), new(0, 0.490f, 0.166f, 0.050f, 0.005f), new(0.004f, 0.535f, 0.161f, 0.042f, 0.005f),
                new(-0.006f, 0.580f, 0.156f, 0.020f, 0.005f), new(0.010f, 0.630f, 0.150f, 0.002f, 0.004f),
            ], 0.4f, 0);
        flame.Loft(8, 2, Vector3.UnitX, [new(-0.026f, 0.490f, 0.164f, 0.022f, 0.005f), new(-0.044f, 0.535f, 0.158f, 0.013f, 0.005f), new(-0.038f, 0.575f, 0.153f, 0.002f, 0.004f)], 0, 0);
        character.SetMaterial(Color, Matter.Cloth, skirt, 0).Loft(8, 2, Vector3.UnitX,
            [new(0.002f, 0.468f, 0.174f, 0.012f, 0.003f), new(0.004f, 0.492f, 0.172f, 0.019f, 0.003f), new(-0.004f, 0.535f, 0.167f, 0.002f, 0.003f)], 0.4f, 0);

        // Returns a factor for the brightness of the apron. Its border is folded and sewn, so it is darker.
        static float Seam(float angle, float fraction) => fraction < 0.03f || fraction > 0.97f || MathF.Abs(angle) > Curve.Radians(44) ? 0.72f : 1;

        // Returns the height of the folds. There are none behind the flame, at the front.
        static float Fold(float angle) => Curve.FoldHeight(angle * 13) * Curve.Step(0.18f, 0.42f, MathF.Abs(angle));

        static Vector3 Drape(float angle, float fraction, Vector3 point)
        {
            var swell = 1 + Fold(angle) * 0.07f * Curve.Step(0.1f, 1, fraction);
            return new Vector3(point.X * swell, point.Y + 0.022f * Curve.Step(0.5f, 1.15f, MathF.Abs(angle)) * fraction, point.Z * swell);
        }
    }
}
