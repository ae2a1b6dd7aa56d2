/*
 * Turns the name of an instrument into a configured Instrument: Find selects one arm of a switch,
 * and that arm creates a PluckedString, Flute, Fiddle, Ensemble or Percussion through its object
 * initializer. Instruments of the same class, such as fiddle and shawm or choir and strings,
 * differ only in the numbers given here. The tones of percussion are listed in place, except for
 * cymbal and gong, which get theirs from Plate. Plate receives only a decay time, so these two
 * share the same frequency ratios and levels. The class keeps no state, so calls can come in any
 * order.
 */
namespace Baker.Sounds;

/// <summary>All instruments with their parameters.</summary>
static class Orchestra
{
    /// <summary>
    /// Names must match exactly, including case; any other value, null too, ends in the
    /// ArgumentException. Each call creates a new instrument with its own Buffer, so two results
    /// share no working memory. Fields that an arm omits keep their defaults: "pad" leaves
    /// RestartsNotes false, so repeated notes are held, while "strings" plays them again. Ensembles
    /// need at least two Players, because Ensemble.Play divides by Players - 1. The second number
    /// means opposite things in two lists: in Resonances it is Q, where more is narrower, but in
    /// VoiceResonances it is a width in octaves, where more is wider.
    /// </summary>
    public static Instrument Find(string name) => name switch
    {
        "zither" => new PluckedString
        {
            DecayTime = 6.5, TrebleDecayTime = 2, PluckPosition = 0.12, HarmonicFalloff = 1.05, MaxFrequency = 11000, NailVolume = 0.09, VibratoDepth = 0.28, ChordDelay = 0.03,
                Stiffness = 0.6, KnockVolume = 0.12,
            Resonances = [(115, 5, 4), (205, 7, 5), (270, 8, -4), (340, 8, 4), (560, 8, 4), (760, 6, -4), (1100, 4, 3), (2300, 2, 2)],
        },
        "lute" => new PluckedString
        {
            DecayTime = 4.5, TrebleDecayTime = 1.1, PluckPosition = 0.14, HarmonicFalloff = 0.95, MaxFrequency = 10000, NailVolume = 0.13, VibratoDepth = 0.2, StopTime = 0.2,
                StopTimeFraction = 1, Stiffness = 0.5, KnockVolume = 0.2,
            Resonances = [(210, 7, 5), (310, 8, -4), (430, 8, 6), (760, 7, 5), (1050, 6, -4), (1500, 4, 4), (2700, 2, 2)],
        },
        "bass" => new PluckedString
        {
            DecayTime = 4, TrebleDecayTime = 0.4, PluckPosition = 0.22, HarmonicFalloff = 1.1, MaxFrequency = 2800, NailVolume = 0.04, StopTime = 0.12, Stiffness = 0.7, KnockVolume = 0.15,
            Resonances = [(95, 2, 2), (190, 3, 3), (620, 2, 3)],
        },
        "flute" => new Flute
        {
            AttackTime = 0.028, GlideTime = 0.009, ReleaseTime = 0.05, VibratoDelay = 0.32, VibratoRate = 4.9, VibratoDepth = 0.19, VibratoVolume = 0.14,
            RepeatedVolume = 0.3, LeadTime = 0.025, BreathVolume = 0.08,
        },
        "fiddle" => new Fiddle
        {
            AttackTime = 0.045, GlideTime = 0.024, ReleaseTime = 0.07, VibratoDelay = 0.22, VibratoRate = 5.6, VibratoDepth = 0.34, VibratoVolume = 0.07,
            RepeatedVolume = 0.4, LeadTime = 0.04, NoiseVolume = 0.035,
            Resonances = [(330, 9, 4), (470, 12, 5), (610, 10, -5), (920, 12, 4), (1150, 10, -6), (1620, 9, 4), (2050, 8, -5), (3100, 5, 4)],
            VoiceResonances = [(420, 0.45, 2), (850, 0.4, 7), (1450, 0.35, 7), (2450, 0.4, 9)],
        },
        "shawm" => new Fiddle
        {
            AttackTime = 0.018, GlideTime = 0.012, ReleaseTime = 0.045, VibratoDelay = 0.2, VibratoRate = 6.2, VibratoDepth = 0.34, VibratoVolume = 0.08,
            RepeatedVolume = 0.3, LeadTime = 0.02, NoiseVolume = 0.012,
            VoiceResonances = [(700, 0.5, 4), (1250, 0.4, 9), (2300, 0.4, 10), (3600, 0.4, 7)],
        },
        "pad" => new Ensemble { AttackTime = 0.9, ReleaseTime = 1.3, AmplifiedFrequencies = [330, 780], HarmonicFalloff = 1.3, Players = 5, Detuning = 0.06 },
        "choir" => new Ensemble
        {
            AttackTime = 0.45, ReleaseTime = 0.9, AmplifiedFrequencies = [480, 820, 2700], HarmonicFalloff = 1, MaxFrequency = 5000, Vibrato = (5, 0.005), Detuning = 0.08,
            Players = 8, TimingError = 0.07, NoiseVolume = 0.06, Resonances = [(640, 5, 5), (1080, 7, 5), (1750, 4, -6), (2850, 6, 6)],
        },
        "strings" => new Ensemble
        {
            AttackTime = 0.07, ReleaseTime = 0.22, AmplifiedFrequencies = [300, 700, 1500, 3000], HarmonicFalloff = 0.8, MaxFrequency = 8000, Vibrato = (5.4, 0.0045), Detuning = 0.09,
                RestartsNotes = true,
            Players = 8, TimingError = 0.014, NoiseVolume = 0.07,
            Resonances = [(280, 10, 5), (370, 9, -4), (460, 14, 5), (550, 14, 4), (720, 8, -5), (1010, 9, 4), (1350, 8, -5), (1700, 8, 3), (2500, 3, 4), (3700, 4, -4)],
        },
        "horn" => new Ensemble
        {
            AttackTime = 0.06, ReleaseTime = 0.16, AmplifiedFrequencies = [330, 520, 900], HarmonicFalloff = 0.9, MaxFrequency = 3600, Vibrato = (4.6, 0.0015), Detuning = 0.035, RestartsNotes = true,
            Players = 4, TimingError = 0.012, NoiseVolume = 0.04, Resonances = [(440, 2, 3), (1200, 2, 2)],
        },
        "bell" => new Percussion
        {
            Tones = [(0.5, -9, 7), (1, 0, 6), (2.01, -5, 4), (2.76, -13, 2.6), (4.07, -14, 1.8), (5.43, -19, 1.1), (6.8, -22, 0.8), (8.2, -25, 0.5)],
            BeatFrequency = 0.7, Noise = [(900, 0.03, -26), (2600, 0.015, -28)],
        },
        "chime" => new Percussion
        {
            Tones = [(1, 0, 2.6), (2.01, -19, 1.3), (2.76, -9, 1.1), (4.12, -21, 0.6), (5.4, -14, 0.45), (8.93, -20, 0.2)],
            BeatFrequency = 0.7, Noise = [(3200, 0.012, -18)],
        },
        "block" => new Percussion
        {
            Tones = [(1, 0, 0.11), (1.52, -7, 0.07), (2.71, -10, 0.05), (3.9, -18, 0.03)],
            CenterPitch = 77, EdgePitch = 82, Noise = [(2300, 0.014, -13)],
        },
        "anvil" => new Percussion
        {
            Tones = [(1, 0, 0.5), (1.59, -4, 0.4), (2.31, -7, 0.3), (3.27, -11, 0.2), (4.4, -17, 0.12)],
            CenterPitch = 86, EdgePitch = 81, BeatFrequency = 3, Noise = [(2200, 0.015, -18)],
        },
        "blade" => new Percussion
        {
            Tones = [(1, 0, 0.7), (1.48, -5, 0.5), (2.76, -5, 0.45), (4.1, -11, 0.3), (5.4, -14, 0.2)],
            BeatFrequency = 5, Noise = [(3000, 0.02, -12)],
        },
        "coin" => new Percussion { Tones = [(1, 0, 0.3), (1.72, -5, 0.25), (2.83, -12, 0.15)], BeatFrequency = 9, Noise = [(3500, 0.006, -16)] },
        "stone" => new Percussion { Tones = [(1, 0, 0.07), (1.83, -3, 0.06), (2.9, -7, 0.04)], Noise = [(1400, 0.03, -6)] },
        "frame" => new Percussion
        {
            Tones = [(1, 0, 0.42), (1.59, -4, 0.3), (2.14, -8, 0.22), (2.3, -11, 0.2), (2.92, -13, 0.15), (3.6, -17, 0.12)],
            CenterPitch = 47, EdgePitch = 54, PitchDrop = 1.2, PitchDropTime = 0.03, Noise = [(1500, 0.06, -8), (3200, 0.015, -3)],
        },
        "drum" => new Percussion
        {
            // The lowest tones of a drum move the most air, so they are loud and short. The others ring longer. The air inside of the drum changes the ratios
            // between the frequencies.
            Tones = [(1, 3, 0.9), (1.5, -1, 1.2), (1.98, -4, 0.9), (2.14, -6, 0.5), (2.44, -7, 0.7), (2.9, -9, 0.55),
                (3.16, -10, 0.5), (3.6, -11, 0.4), (4.3, -13, 0.35), (5.2, -15, 0.3), (6.7, -17, 0.24), (8.6, -20, 0.18)],
            CenterPitch = 38, EdgePitch = 43, PitchDrop = 2.5, PitchDropTime = 0.04, Noise = [(380, 0.08, -5), (2600, 0.02, -2)],
        },
        "cymbal" => new Percussion
        {
            Tones = Plate(2.6), BeatFrequency = 3, CenterPitch = 86, EdgePitch = 93, SoftStrokeDamping = 8, TrebleDelay = 0.008,
            Noise = [(9000, 0.4, -3), (7500, 2.2, -10), (3800, 2.6, -14)],
        },
        "gong" => new Percussion
        {
            Tones = Plate(6.5), BeatFrequency = 1.1, CenterPitch = 45, EdgePitch = 52, SoftStrokeDamping = 16, PitchDrop = 0.3, PitchDropTime = 0.5, TrebleDelay = 0.04,
            Noise = [(400, 0.1, -9), (1500, 2.8, -24), (3400, 2, -29)],
        },
        _ => throw new ArgumentException($"There is no instrument \"{name}\"."),
    };

    /// <summary>Returns 26 tones of a gong or a cymbal. High tones decay faster.</summary>
    /// <param name="ring">Time in which the lowest tone becomes 60 dB quieter, in seconds.</param>
    static (double, double, double)[] Plate(double ring)
        => [.. Enumerable.Range(0, 26).Select(i =>
        {
            // Frequency as a multiple of the lowest tone. The sine shifts the tones away from even
            // steps of 0.41, so they don't form a harmonic series. Tone 0 has exactly 1, and the
            // others stay above it, because 0.41 * i exceeds the largest shift of 0.3. The list
            // isn't sorted by pitch: tone 1 gets about 1.61, but tone 2 only about 1.52. The last
            // one, tone 25, gets about 11.16. Without a random number, the result is the same in
            // each call.
            var ratio = 1 + 0.41 * i + 0.3 * Math.Sin(i * 2.4);
            // The level drops by 0.75 per tone on average, and the sine moves it by up to 2 in
            // both directions, so a higher tone can be louder than the one before: tone 0 has -3,
            // tone 1 about -1.8, and tone 25 about -23.7. The decay time depends on the ratio and
            // not on the index. As no ratio is below 1, no tone rings longer than the lowest one.
            // For the gong, with a ring of 6.5, tone 0 lasts 6.5 seconds, tone 1 about 4.5, and
            // tone 25 about 1.1.
            return (ratio, -3.0 - i * 0.75 + 2 * Math.Sin(i * 1.7), ring / Math.Pow(ratio, 0.75));
        })];
}
