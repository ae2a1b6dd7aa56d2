namespace Baker.Figures;

/// <summary>A piece of hair, dress or gear. Its properties are the attributes that a unit's page may give it.</summary>
abstract class Part
{
    /// <summary>Hers whatever she wears: hair and what is in it.</summary>
    public virtual bool IsOwn => false;

    public abstract void Build(Figure figure);

    /// <summary>Three strands, woven along a way of so many turns.</summary>
    /// <param name="way">Its middle, and where left and outside are, by the share of the way.</param>
    protected static void Braid(Figure figure, float turns, Func<float, (Vector3 Middle, Vector3 Aside, Vector3 Outward)> way, Func<float, float> thickness)
    {
        var stations = (int)(turns * (figure.Detail < 1 ? 6 : 12)) + 1;
        var rings = new Ring[stations];
        for (var strand = 0; strand < 3; strand++)
        {
            for (var i = 0; i < stations; i++)
            {
                var t = i / (stations - 1f);
                var ((middle, aside, outward), radius) = (way(t), thickness(t));
                var (turn, size) = ((t * turns + strand / 3f) * MathF.Tau, radius * 0.62f);
                rings[i] = new Ring(middle + aside * (MathF.Sin(turn) * radius * 0.62f) + outward * (MathF.Sin(2 * turn) * radius * 0.42f), size, size);
            }
            figure.Body.Loft(10, 1, way(0).Aside, rings, 0.6f, 0.6f);
        }
    }

    /// <summary>A tuft of fur that hangs a little outward.</summary>
    protected static void Tuft(MeshBuilder mesh, Vector3 place, float yaw, float size)
    {
        mesh.Place = Matrix4x4.CreateRotationX(-0.45f) * Matrix4x4.CreateRotationY(Curve.Radians(yaw)) * Matrix4x4.CreateTranslation(place);
        mesh.Ball(default, new Vector3(0.036f, 0.034f, 0.022f) * size, 8, direction =>
        {
            var tip = Curve.Step(0.2f, -1, direction.Y);
            return new Vector3(direction.X * (1 - 0.45f * tip), direction.Y * (1 + 0.25f * tip), direction.Z);
        });
        // Together they shade as one soft form.
        mesh.Soften(place - new Vector3(MathF.Sin(Curve.Radians(yaw)), 0.5f, MathF.Cos(Curve.Radians(yaw))) * 0.08f, _ => 0.6f);
        mesh.Place = Matrix4x4.Identity;
    }

    protected static Vector3 Darker(Vector3 color, float share = 0.72f) => color * new Vector3(share, share * 0.94f, share * 1.04f);
}
