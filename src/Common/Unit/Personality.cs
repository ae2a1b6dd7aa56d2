namespace Kelto;

/// <summary>Personality of a unit, which selects its gestures.</summary>
public enum Personality
{
    Gentle, Energy, Natural, Indifferent, Arrogant,
}
