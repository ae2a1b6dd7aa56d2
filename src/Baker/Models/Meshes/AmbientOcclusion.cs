namespace Baker.Models;

/// <summary>
/// Calculates how much light reaches each point of a mesh, so that inner corners and folds get darker (ambient occlusion). Every surface blocks light from the
/// points that it faces.
/// </summary>
sealed class AmbientOcclusion
{
    /// <summary>
    /// Length of the edges of the cubes into which space is divided, in meters for props and in model units for characters. To save time, the triangles in a
    /// cube that face in about the same direction count as one.
    /// </summary>
    const float PatchSize = 0.05f;

    readonly (Vector3 Place, Vector3 Facing)[] patches;

    public AmbientOcclusion(IEnumerable<MeshBuilder> meshes) => patches =
    [
        .. meshes.SelectMany(static mesh => mesh.Triangles).GroupBy(static side => (Round(side.Place.X), Round(side.Place.Y), Round(side.Place.Z), side.Facing.X > 0,
            side.Facing.Y > 0, side.Facing.Z > 0))
            .Select(static near =>
            {
                var (position, facing, size) = (Vector3.Zero, Vector3.Zero, 1e-9f);
                foreach (var side in near) (position, facing, size) = (position + side.Place * side.Facing.Length(), facing + side.Facing, size + side.Facing.Length());
                return (position / size, facing);
            }),
    ];

    /// <summary>Returns how much light reaches a point, from 0 (none) to 1.</summary>
    public float LightAt(Vector3 point, Vector3 normal)
    {
        var taken = 0f;
        foreach (var (position, facing) in patches)
        {
            var direction = position - point;
            var (toward, back) = (Vector3.Dot(normal, direction), -Vector3.Dot(facing, direction));
            if (toward <= 0 || back <= 0) continue;
            var distance = direction.LengthSquared();
            taken += toward * back / (distance * (MathF.PI * distance + facing.Length()) + 1e-9f);
        }
        return MathF.Exp(-1.1f * taken);
    }

    static int Round(float value) => (int)MathF.Floor(value / PatchSize);
}
