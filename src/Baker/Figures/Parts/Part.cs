namespace Baker.Figures;

/// <summary>A piece of hair, dress or gear. Its properties are the attributes that a unit's page may give it.</summary>
abstract class Part
{
    /// <summary>Hers whatever she wears: hair and what is in it.</summary>
    public virtual bool IsOwn => false;

    public abstract void Build(Figure figure);

    /// <summary>A tuft of fur that hangs a little outward.</summary>
    protected static void Tuft(MeshBuilder mesh, Vector3 place, float yaw, float size)
    {
        mesh.Place = Matrix4x4.CreateRotationX(-0.45f) * Matrix4x4.CreateRotationY(Curve.Radians(yaw)) * Matrix4x4.CreateTranslation(place);
        mesh.Ball(default, new Vector3(0.036f, 0.034f, 0.022f) * size, 8, direction =>
        {
            var tip = Curve.Step(0.2f, -1, direction.Y);
            return new Vector3(direction.X * (1 - 0.45f * tip), direction.Y * (1 + 0.25f * tip), direction.Z);
        });
        mesh.Place = Matrix4x4.Identity;
    }

    protected static Vector3 Darker(Vector3 color, float share = 0.72f) => color * new Vector3(share, share * 0.94f, share * 1.04f);
}
