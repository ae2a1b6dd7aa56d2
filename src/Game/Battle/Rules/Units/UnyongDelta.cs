namespace Kelto;

/// <summary>From how much to how much heart an attack gives.</summary>
public sealed class UnyongDelta
{
    public int unyongMin, unyongMax;

    /// <param name="unyongPreset">Both ends in any order, or nothing.</param>
    public UnyongDelta(int[]? unyongPreset)
    {
        if (unyongPreset is { Length: > 0 }) (unyongMin, unyongMax) = (unyongPreset.Min(), unyongPreset.Max());
    }

    public UnyongDelta Clone() => (UnyongDelta)MemberwiseClone();
}
