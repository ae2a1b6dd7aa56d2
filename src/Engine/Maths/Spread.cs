namespace Engine;

/// <summary>A number that is drawn anew each time, from the least to the most.</summary>
public readonly record struct Spread(float Least, float Most)
{
    public static implicit operator Spread(float value) => new(value, value);

    public float Draw(Random random) => Least + (Most - Least) * random.NextSingle();

    public static Spread operator *(Spread spread, float factor) => new(spread.Least * factor, spread.Most * factor);
}
