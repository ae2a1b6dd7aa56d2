namespace Kelto;

/// <summary>The temper that picks a unit's lines and gestures.</summary>
public enum Personality
{
    Gentle, Energy, Natural, Indifferent, Arrogant,
}
