namespace Kelto;

/// <summary>Range of the morale that a unit gains from an attack.</summary>
public sealed class UnyongDelta
{
    public int unyongMin, unyongMax;

    /// <summary>Reads the range from the two numbers of a table row.</summary>
    /// <param name="unyongPreset">Minimum and maximum in any order. If it is null or empty, both are 0.</param>
    public UnyongDelta(int[]? unyongPreset)
    {
        if (unyongPreset is { Length: > 0 }) (unyongMin, unyongMax) = (unyongPreset.Min(), unyongPreset.Max());
    }

    public UnyongDelta Clone() => (UnyongDelta)MemberwiseClone();
}
