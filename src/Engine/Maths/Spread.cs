namespace Engine;

/// <summary>A range of numbers, from which a random one is selected at each use.</summary>
public readonly record struct Spread(float Min, float Max)
{
    public static implicit operator Spread(float value) => new(value, value);

    public float Draw(Random random) => Min + (Max - Min) * random.NextSingle();

    public static Spread operator *(Spread spread, float factor) => new(spread.Min * factor, spread.Max * factor);
}
