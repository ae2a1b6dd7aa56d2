namespace Kelto.Tests;

public class HitSoundTests
{
    /// <summary>Minimum difference between two sounds that players can distinguish, in decibels.</summary>
    const double MinDifference = 4.5;

    const int Moments = 12, MomentLength = 960, Octaves = 6;

    [Fact]
    public void HitSoundsOfWeaponsAreDistinguishable() => GameClient.Play(async _ =>
    {
        string[] weapons = ["sword", "great", "dagger", "spear", "staff", "claw", "hammer", "disc", "sleeve"];
        var sounds = new List<double[]>();
        foreach (var weapon in weapons) sounds.Add(MeasureOctaves((await Assets.Load<AudioClip>("hit_" + weapon))!));
        for (var i = 0; i < weapons.Length; i++)
            for (var j = 0; j < i; j++)
                Assert.True(Difference(sounds[i], sounds[j]) > MinDifference, $"{weapons[i]} sounds like {weapons[j]}");
    });

    static double Difference(double[] one, double[] other) => Math.Sqrt(one.Zip(other, (a, b) => (a - b) * (a - b)).Average());

    /// <summary>Returns the volume of each octave over time, in decibels relative to the loudest value.</summary>
    static double[] MeasureOctaves(AudioClip clip)
    {
        var samples = new AudioReader(clip).ReadAll();
        var powers = new List<double>();
        for (var moment = 0; moment < Moments; moment++)
        {
            var sound = Enumerable.Range(moment * MomentLength, MomentLength)
                .Select(i => i < clip.SampleCount ? (double)samples[i * clip.ChannelCount] : 0).ToArray();
            for (var octave = 0; octave < Octaves; octave++)
            {
                // The differences between neighboring samples contain the highest octave, and their averages all lower ones.
                var pairs = sound.Chunk(2).ToList();
                powers.Add(pairs.Sum(static pair => Math.Pow(pair[0] - pair[1], 2)) * (1 << octave));
                sound = [.. pairs.Select(static pair => pair.Average())];
            }
            powers.Add(sound.Sum(static sample => sample * sample) * (1 << Octaves) * 2);
        }
        return [.. powers.Select(power => Math.Max(10 * Math.Log10(power / powers.Max() + 1e-9), -40))];
    }
}
