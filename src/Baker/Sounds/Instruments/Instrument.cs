namespace Baker.Sounds;

/// <summary>Something that can play the notes of one part.</summary>
abstract class Instrument
{
    protected readonly Scratch Scratch = new();

    /// <summary>Wood and skin that ring along, or swallow: frequency, sharpness and dB. They stay where they are while a tone trembles through them.</summary>
    public (double Hz, double Q, double Level)[] Body = [];

    /// <param name="into">The part's own wave, still silent.</param>
    public abstract void Play(IReadOnlyList<Note> notes, Wave into, double pan, Chance chance);

    /// <summary>Strength from 0 to 1 as amplitude, over a range of 30 dB.</summary>
    protected static double Amplitude(double force) => Decibel.ToGain((force - 0.65) * 30);

    protected static double Smooth(double x)
    {
        x = Math.Clamp(x, 0, 1);
        return x * x * (3 - 2 * x);
    }
}
