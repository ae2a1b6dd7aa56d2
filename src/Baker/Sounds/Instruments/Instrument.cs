namespace Baker.Sounds;

/// <summary>An instrument that can play its notes in a piece of music.</summary>
abstract class Instrument
{
    protected readonly ReusableBuffer Buffer = new();

    /// <summary>
    /// Frequencies that the body of the instrument amplifies or weakens: frequency in Hz, sharpness (Q; more affects fewer frequencies), and gain in dB,
    /// negative to weaken.
    /// </summary>
    public (double Hz, double Q, double Level)[] Resonances = [];

    /// <summary>Plays the notes, and adds the sound to a recording.</summary>
    /// <param name="into">A silent recording that receives the sound.</param>
    /// <param name="pan">Position between left (-1) and right (1).</param>
    public abstract void Play(IReadOnlyList<Note> notes, Wave into, double pan, RepeatableRandom random);

    /// <summary>Converts the strength of a note (0 to 1) to an amplitude. The loudest note is 30 dB louder than the softest one.</summary>
    protected static double Amplitude(double force) => Decibel.ToGain((force - 0.65) * 30);

    protected static double Smooth(double x)
    {
        x = Math.Clamp(x, 0, 1);
        return x * x * (3 - 2 * x);
    }
}
