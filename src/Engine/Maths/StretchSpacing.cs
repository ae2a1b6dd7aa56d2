namespace Engine;

/// <summary>A number that is drawn anew each time, from the least to the most.</summary>
public readonly record struct StretchSpacing(float Least, float Most)
{
    public static implicit operator StretchSpacing(float value) => new(value, value);

    public float Draw(Random random) => Least + (Most - Least) * random.NextSingle();

    public static StretchSpacing operator *(StretchSpacing spread, float factor) => new(spread.Least * factor, spread.Most * factor);
}
