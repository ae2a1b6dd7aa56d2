namespace Baker.Models;

/// <summary>A cape from the shoulders, or over one shoulder only.</summary>
sealed class Cape : Part
{
    public Vector3 Color { get; set; } = new(0.55f, 0.18f, 0.21f);
    public Vector3 Lining { get; set; } = new(0.36f, 0.13f, 0.18f);

    /// <summary>Color of the hem; null to use the character's trim color, which is usually gold.</summary>
    public Vector3? Edge { get; set; }

    /// <summary>Height of the hem above the ground, in model units.</summary>
    public float Hem { get; set; } = 0.30f;

    /// <summary>Half the width of the hem, in model units. A wide cape falls like a bell.</summary>
    public float Width { get; set; } = 0.275f;

    /// <summary>True for a pattern of stars in the character's trim color, which is usually gold.</summary>
    public bool Stars { get; set; }

    /// <summary>True for two twigs of golden leaves that grow up the back.</summary>
    public bool Sprigs { get; set; }

    /// <summary>True for a cape that covers only the left shoulder.</summary>
    public bool Half { get; set; }

    public override void Build(CharacterBuilder character)
    {
        var (chest, cape, arm) = (character.Skeleton["Chest"], character.Skeleton["Cape"], character.Skeleton["UpperArm_L"]);
        Func<Vector3, SkinWeights> weightsAt = Half
            ? point => SkinWeights.Blend(chest, arm, Curve.Step(-0.07f, -0.16f, point.X) * 0.92f)
            : point => SkinWeights.Blend(chest, cape, Curve.Step(1.03f, 0.80f, point.Y));
        var (from, until) = Half ? (178f, 302f) : (76f, 284f);
        var fall = 1.04f - Hem;
        var bell = Width - 0.275f;
        Ring[] rings =
        [
            new(0, 1.078f, -0.010f, 0.070f, 0.064f), new(0, 1.035f, -0.012f, 0.154f, 0.094f), new(0, 0.95f, -0.014f, 0.184f, 0.118f),
            new(0, 0.95f - fall * 0.45f, -0.024f, 0.244f + bell * 0.14f, 0.212f + bell * 0.10f), new(0, Hem, -0.036f, Width, 0.275f + bell * 0.6f),
        ];
        if (Half)
            rings = [new(0, 1.078f, -0.010f, 0.070f, 0.064f), new(0, 1.050f, -0.006f, 0.168f, 0.104f), new(0, 0.96f, -0.004f, 0.226f, 0.134f),
                new(0, 0.85f, -0.002f, 0.262f, 0.148f), new(0, Hem, 0, 0.290f, 0.156f)];
        var mesh = character.SetMaterial(Color, Matter.Cloth, weightsAt);
        mesh.Brush = mesh.Brush with { EndColor = Darker(Color, 0.85f), Strokes = Strokes.Drape, Spread = 2 };
        mesh.Shell(from, until, 44, 4, rings, 0.012f, Fold,
            (angle, fraction) => 1 - 0.28f * Curve.Step(0.25f, 0.95f, 0.5f - Curve.FoldHeight(angle * 9 + 0.2f) * 0.5f) * Curve.Step(0.15f, 0.6f, fraction), Lining);
        character.SetEdgeMaterial(Edge, weightsAt, 0.6f);
        mesh.Shell(from - 0.5f, until + 0.5f, 44, 1, [rings[4].Wider(0.001f) with { Center = rings[4].Center + new Vector3(0, 0.013f, 0) }, rings[4].Wider(0.004f)],
            0.015f, (angle, fraction, point) => Fold(angle, 0.97f, point));
        var path = Ring.Smooth(rings, 10);
        if (Stars)
        {
            character.SetMaterial(character.Parameters.Trim * 1.1f, Matter.Cloth, weightsAt, 0);
            for (var i = 0; i < 34; i++)
            {
                var size = i % 3 == 0 ? 0.022f : 0.014f;
                Sew(from + 10 + (until - from - 20) * (i * 0.618f % 1), 0.42f + 0.50f * (i + 0.5f) / 34, 0, [new(0, -size), new(size, 0), new(0, size), new(-size, 0)]);
            }
        }
        if (Sprigs)
        {
            character.SetMaterial(character.Parameters.Trim, Matter.Metal, weightsAt, 0);
            foreach (var side in CharacterBuilder.Sides)
                for (var i = 0; i < 16; i++)
                {
                    // Sew the leaves in pairs, one on each side of the twig. They get smaller toward its top.
                    var (leafSide, size) = (i % 2 == 0 ? 1 : -1, 0.036f - 0.0011f * i);
                    Sew(180 + side * (46 - 0.5f * i) + leafSide * 3.6f, 0.81f - 0.023f * i, -leafSide * 0.55f,
                        [new(0, -size), new(size * 0.36f, -size * 0.3f), new(size * 0.34f, size * 0.25f), new(0, size), new(-size * 0.34f, size * 0.25f), new(-size * 0.36f, -size * 0.3f)]);
                }
        }
        foreach (var side in CharacterBuilder.Sides)
            if (!Half || side < 0) character.SetMaterial(character.Parameters.Trim, Matter.Metal, "Chest", 0.6f).Ball(character.PointOnTorso(side * 44, 1.028f, 0.020f),
                new Vector3(0.018f, 0.018f, 0.013f), 10);

        // Adds a flat ornament that lies on the cloth.
        void Sew(float yaw, float fraction, float turn, ReadOnlySpan<Vector2> outline)
        {
            var across = Vector3.Normalize(On(yaw + 2, fraction) - On(yaw - 2, fraction));
            var outward = Vector3.Normalize(Vector3.Cross(On(yaw, fraction + 0.03f) - On(yaw, fraction - 0.03f), across));
            var up = Vector3.Cross(outward, across);
            var position = On(yaw, fraction) + outward * 0.003f;
            mesh.Transform = Matrix4x4.CreateRotationZ(turn)
                * new Matrix4x4(across.X, across.Y, across.Z, 0, up.X, up.Y, up.Z, 0, outward.X, outward.Y, outward.Z, 0, position.X, position.Y, position.Z, 1);
            mesh.Plate(outline, 0.006f, 0.002f);
            mesh.Transform = Matrix4x4.Identity;
        }

        Vector3 On(float yaw, float fraction)
        {
            var (ring, (sin, cos)) = (Ring.Interpolate(path, fraction).Wider(0.006f), MathF.SinCos(Curve.Radians(yaw)));
            return Fold(Curve.Radians(yaw), fraction, ring.Center + new Vector3(sin * ring.Width, 0, cos * ring.Depth));
        }

        Vector3 Fold(float angle, float fraction, Vector3 point)
        {
            var swell = 1 + Curve.FoldHeight(angle * 9 + 0.2f) * 0.11f * Curve.Step(0.15f, 1, fraction);
            return new Vector3(point.X * swell, point.Y, point.Z * swell);
        }
    }
}
