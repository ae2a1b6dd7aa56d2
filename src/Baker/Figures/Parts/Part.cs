namespace Baker.Figures;

/// <summary>A piece of hair, dress or gear. Its properties are the attributes that a unit's page may give it.</summary>
abstract class Part
{
    /// <summary>Hers whatever she wears: hair and what is in it.</summary>
    public virtual bool IsOwn => false;

    public abstract void Build(Figure figure);

    protected static Vector3 Darker(Vector3 color, float share = 0.72f) => color * new Vector3(share, share * 0.94f, share * 1.04f);
}
