namespace Engine;

/// <summary>A sound or a piece of music. What sounds goes on when its clip is released.</summary>
public sealed class AudioClip
{
    /// <summary>Length of the longest clip that is decoded when it is loaded, in samples. Longer clips are decoded while they play, because they would need 20 times the memory.</summary>
    const int LongestUnpacked = 5 * AudioFile.Rate;

    readonly byte[] file = [];
    readonly Range[] packets = [];
    int lastTake;

    /// <param name="samples">The channels, one or two, in turn.</param>
    public AudioClip(string name, short[] samples, int channelCount)
    {
        Name = name;
        Samples = samples;
        SampleCount = samples.Length / channelCount;
        ChannelCount = channelCount;
    }

    /// <param name="file">As <see cref="AudioFile"/> writes it.</param>
    public AudioClip(string name, byte[] file)
    {
        Name = name;
        this.file = file;
        (SampleCount, ChannelCount, TakeCount, Leads, packets) = AudioFile.ReadHeader(name, file);
        // Without an audio device, as in tests, nobody hears the clip. Decoding would take a sixth of the time of a test.
        if (SampleCount <= LongestUnpacked && AudioOutput.IsOpen) Samples = new AudioReader(this).ReadAll();
    }

    public string Name { get; }

    /// <summary>In seconds.</summary>
    public float Length => (float)SampleCount / AudioFile.Rate;

    internal int SampleCount { get; }

    internal int ChannelCount { get; }

    /// <summary>What happens often lies there several times, so that it never sounds quite the same.</summary>
    internal int TakeCount { get; } = 1;

    /// <summary>Whether music steps back for it.</summary>
    internal bool Leads { get; }

    /// <summary>The decoded samples of all takes. Null if the clip is decoded while it plays.</summary>
    internal short[]? Samples { get; }

    internal ReadOnlySpan<byte> Packet(int index) => file.AsSpan(packets[index]);

    /// <summary>Another one than the last time.</summary>
    internal int ChooseTake()
        => TakeCount == 1 ? 0 : lastTake = (lastTake + Random.Shared.Next(1, TakeCount)) % TakeCount;

    public override string ToString() => Name;
}
