namespace Baker.Models;

/// <summary>Armor for the thighs: panels of overlapping scales that hang from the belt.</summary>
sealed class Scales : Part
{
    public Vector3 Color { get; set; } = new(0.83f, 0.66f, 0.29f);
    public float Length { get; set; } = 0.24f;

    public override void Build(CharacterBuilder character)
    {
        var skirt = character.SkirtWeights();
        const float top = 0.725f;
        const int rows = 6;
        foreach (var middle in (float[])[32, 328, 90, 270])
            for (var row = rows - 1; row >= 0; row--)
            {
                var (above, below) = (top - Length * row / rows + 0.006f, top - Length * (row + 1) / rows - 0.008f);
                var mesh = character.SetMaterial(Color * 0.66f, Matter.Metal, skirt, 0.45f);
                // The upper end of each scale is dark, because the scale above casts a shadow on it. Scales are curved, so that each has its own highlight.
                mesh.Brush = mesh.Brush with { EndColor = Color * 1.08f };
                mesh.Shell(middle - 25, middle + 25, 21, 1, [At(above, row), At(below, row).Wider(0.005f)], 0.007f, (angle, fraction, point) =>
                {
                    var round = MathF.Abs(MathF.Sin((angle * 180 / MathF.PI - middle + 25 + row % 2 * 5) * MathF.PI / 10));
                    return new Vector3(point.X * (1 + 0.035f * round), point.Y - 0.012f * fraction * round, point.Z * (1 + 0.035f * round));
                });
            }

        Ring At(float height, int row)
        {
            var radius = 0.126f + (top - height) * 0.40f + 0.003f * (rows - row);
            return new Ring(0, height, 0, radius, radius * 0.92f);
        }
    }
}
