namespace Baker.Sounds;

/// <summary>Every instrument with its numbers.</summary>
static class Orchestra
{
    public static Instrument Find(string name) => name switch
    {
        "zither" => new Plucked
        {
            Ring = 6.5, TrebleRing = 2, Place = 0.12, Fall = 1.05, Bright = 11000, Nail = 0.09, Tremble = 0.28, Strum = 0.03, Stiff = 0.6, Knock = 0.12,
            Body = [(115, 5, 4), (205, 7, 5), (270, 8, -4), (340, 8, 4), (560, 8, 4), (760, 6, -4), (1100, 4, 3), (2300, 2, 2)],
        },
        "lute" => new Plucked
        {
            Ring = 4.5, TrebleRing = 1.1, Place = 0.14, Fall = 0.95, Bright = 10000, Nail = 0.13, Tremble = 0.2, Mute = 0.2, Linger = 1, Stiff = 0.5, Knock = 0.2,
            Body = [(210, 7, 5), (310, 8, -4), (430, 8, 6), (760, 7, 5), (1050, 6, -4), (1500, 4, 4), (2700, 2, 2)],
        },
        "bass" => new Plucked
        {
            Ring = 4, TrebleRing = 0.4, Place = 0.22, Fall = 1.1, Bright = 2800, Nail = 0.04, Mute = 0.12, Stiff = 0.7, Knock = 0.15,
            Body = [(95, 2, 2), (190, 3, 3), (620, 2, 3)],
        },
        "flute" => new Flute
        {
            Rise = 0.028, Glide = 0.009, Fade = 0.05, TrembleWait = 0.32, TrembleRate = 4.9, Tremble = 0.19, TrembleLevel = 0.14,
            Tongue = 0.3, Lead = 0.025, Breath = 0.08,
        },
        "fiddle" => new Fiddle
        {
            Rise = 0.045, Glide = 0.024, Fade = 0.07, TrembleWait = 0.22, TrembleRate = 5.6, Tremble = 0.34, TrembleLevel = 0.07,
            Tongue = 0.4, Lead = 0.04, Bow = 0.035,
            Body = [(330, 9, 4), (470, 12, 5), (610, 10, -5), (920, 12, 4), (1150, 10, -6), (1620, 9, 4), (2050, 8, -5), (3100, 5, 4)],
            Throat = [(420, 0.45, 2), (850, 0.4, 7), (1450, 0.35, 7), (2450, 0.4, 9)],
        },
        "shawm" => new Fiddle
        {
            Rise = 0.018, Glide = 0.012, Fade = 0.045, TrembleWait = 0.2, TrembleRate = 6.2, Tremble = 0.34, TrembleLevel = 0.08,
            Tongue = 0.3, Lead = 0.02, Bow = 0.012,
            Throat = [(700, 0.5, 4), (1250, 0.4, 9), (2300, 0.4, 10), (3600, 0.4, 7)],
        },
        "pad" => new Pad { Rise = 0.9, Fade = 1.3, Mouth = [330, 780], Fall = 1.3, Players = 5, Apart = 0.06 },
        "choir" => new Pad
        {
            Rise = 0.45, Fade = 0.9, Mouth = [480, 820, 2700], Fall = 1, Bright = 5000, Waver = (5, 0.005), Apart = 0.08,
            Players = 8, Scatter = 0.07, Bow = 0.06, Body = [(640, 5, 5), (1080, 7, 5), (1750, 4, -6), (2850, 6, 6)],
        },
        "strings" => new Pad
        {
            Rise = 0.07, Fade = 0.22, Mouth = [300, 700, 1500, 3000], Fall = 0.8, Bright = 8000, Waver = (5.4, 0.0045), Apart = 0.09, Strikes = true,
            Players = 8, Scatter = 0.014, Bow = 0.07,
            Body = [(280, 10, 5), (370, 9, -4), (460, 14, 5), (550, 14, 4), (720, 8, -5), (1010, 9, 4), (1350, 8, -5), (1700, 8, 3), (2500, 3, 4), (3700, 4, -4)],
        },
        "horn" => new Pad
        {
            Rise = 0.06, Fade = 0.16, Mouth = [330, 520, 900], Fall = 0.9, Bright = 3600, Waver = (4.6, 0.0015), Apart = 0.035, Strikes = true,
            Players = 4, Scatter = 0.012, Bow = 0.04, Body = [(440, 2, 3), (1200, 2, 2)],
        },
        "bell" => new Struck
        {
            Tones = [(0.5, -9, 7), (1, 0, 6), (2.01, -5, 4), (2.76, -13, 2.6), (4.07, -14, 1.8), (5.43, -19, 1.1), (6.8, -22, 0.8), (8.2, -25, 0.5)],
            Beat = 0.7, Noise = [(900, 0.03, -26), (2600, 0.015, -28)],
        },
        "chime" => new Struck
        {
            Tones = [(1, 0, 2.6), (2.01, -19, 1.3), (2.76, -9, 1.1), (4.12, -21, 0.6), (5.4, -14, 0.45), (8.93, -20, 0.2)],
            Beat = 0.7, Noise = [(3200, 0.012, -18)],
        },
        "block" => new Struck
        {
            Tones = [(1, 0, 0.11), (1.52, -7, 0.07), (2.71, -10, 0.05), (3.9, -18, 0.03)],
            Middle = 77, Edge = 82, Noise = [(2300, 0.014, -13)],
        },
        "anvil" => new Struck
        {
            Tones = [(1, 0, 0.5), (1.59, -4, 0.4), (2.31, -7, 0.3), (3.27, -11, 0.2), (4.4, -17, 0.12)],
            Middle = 86, Edge = 81, Beat = 3, Noise = [(2200, 0.015, -18)],
        },
        "blade" => new Struck
        {
            Tones = [(1, 0, 0.7), (1.48, -5, 0.5), (2.76, -5, 0.45), (4.1, -11, 0.3), (5.4, -14, 0.2)],
            Beat = 5, Noise = [(3000, 0.02, -12)],
        },
        "coin" => new Struck { Tones = [(1, 0, 0.3), (1.72, -5, 0.25), (2.83, -12, 0.15)], Beat = 9, Noise = [(3500, 0.006, -16)] },
        "stone" => new Struck { Tones = [(1, 0, 0.07), (1.83, -3, 0.06), (2.9, -7, 0.04)], Noise = [(1400, 0.03, -6)] },
        "frame" => new Struck
        {
            Tones = [(1, 0, 0.42), (1.59, -4, 0.3), (2.14, -8, 0.22), (2.3, -11, 0.2), (2.92, -13, 0.15), (3.6, -17, 0.12)],
            Middle = 47, Edge = 54, Over = 1.2, Settle = 0.03, Noise = [(1500, 0.06, -8), (3200, 0.015, -3)],
        },
        "drum" => new Struck
        {
            // The skin as a whole moves most air and is soon done; what swings across it rings on. The air within pulls the tones together.
            Tones = [(1, 3, 0.9), (1.5, -1, 1.2), (1.98, -4, 0.9), (2.14, -6, 0.5), (2.44, -7, 0.7), (2.9, -9, 0.55),
                (3.16, -10, 0.5), (3.6, -11, 0.4), (4.3, -13, 0.35), (5.2, -15, 0.3), (6.7, -17, 0.24), (8.6, -20, 0.18)],
            Middle = 38, Edge = 43, Over = 2.5, Settle = 0.04, Noise = [(380, 0.08, -5), (2600, 0.02, -2)],
        },
        "cymbal" => new Struck
        {
            Tones = Plate(2.6), Beat = 3, Middle = 86, Edge = 93, Soft = 8, Bloom = 0.008,
            Noise = [(9000, 0.4, -3), (7500, 2.2, -10), (3800, 2.6, -14)],
        },
        "gong" => new Struck
        {
            Tones = Plate(6.5), Beat = 1.1, Middle = 45, Edge = 52, Soft = 16, Over = 0.3, Settle = 0.5, Bloom = 0.04,
            Noise = [(400, 0.1, -9), (1500, 2.8, -24), (3400, 2, -29)],
        },
        _ => throw new ArgumentException($"no instrument {name}"),
    };

    /// <summary>A gong or a cymbal has so many tones that they are drawn by rule: crowded upwards, the high ones short.</summary>
    static (double, double, double)[] Plate(double ring)
        => [.. Enumerable.Range(0, 26).Select(i =>
        {
            var ratio = 1 + 0.41 * i + 0.3 * Math.Sin(i * 2.4);
            return (ratio, -3.0 - i * 0.75 + 2 * Math.Sin(i * 1.7), ring / Math.Pow(ratio, 0.75));
        })];
}
