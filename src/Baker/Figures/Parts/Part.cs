namespace Baker.Figures;

/// <summary>A piece of hair, dress or gear. Its properties are the attributes that a unit's page may give it.</summary>
abstract class Part
{
    public abstract void Build(Figure figure);

    protected static Vector3 Darker(Vector3 color, float share = 0.72f) => color * new Vector3(share, share * 0.94f, share * 1.04f);
}
