namespace Engine;

/// <summary>A sound effect, voice line or piece of music. Releasing the clip does not stop it.</summary>
public sealed class AudioClip
{
    /// <summary>Length of the longest clip that is decoded when it is loaded, in samples. Longer clips are decoded while they play, because they would need 20 times the memory.</summary>
    const int MaxDecodedLength = 5 * AudioFile.Rate;

    readonly byte[] file = [];
    readonly Range[] packets = [];
    int lastVariation;

    /// <summary>Creates a clip from samples.</summary>
    /// <param name="samples">Samples of all channels, interleaved.</param>
    /// <param name="channelCount">1 or 2.</param>
    public AudioClip(string name, short[] samples, int channelCount)
    {
        Name = name;
        Samples = samples;
        SampleCount = samples.Length / channelCount;
        ChannelCount = channelCount;
    }

    /// <summary>Creates a clip from the content of a baked audio file.</summary>
    /// <param name="file">Content of a file that <see cref="AudioFile"/> has written.</param>
    public AudioClip(string name, byte[] file)
    {
        Name = name;
        this.file = file;
        (SampleCount, ChannelCount, VariationCount, LowersMusic, packets) = AudioFile.ReadHeader(name, file);
        // Without an audio device, as in tests, nobody hears the clip. Decoding would take a sixth of the time of a test.
        if (SampleCount <= MaxDecodedLength && AudioOutput.IsOpen) Samples = new AudioReader(this).ReadAll();
    }

    public string Name { get; }

    /// <summary>Duration in seconds.</summary>
    public float Length => (float)SampleCount / AudioFile.Rate;

    internal int SampleCount { get; }

    internal int ChannelCount { get; }

    /// <summary>Number of variations. Sounds that play often have several, so that they do not always sound the same.</summary>
    internal int VariationCount { get; } = 1;

    /// <summary>True if the first half of this clip lowers the music to 50 % (ducking).</summary>
    internal bool LowersMusic { get; }

    /// <summary>Decoded samples of all variations. Null if the clip is decoded while it plays.</summary>
    internal short[]? Samples { get; }

    internal ReadOnlySpan<byte> Packet(int index) => file.AsSpan(packets[index]);

    /// <summary>Returns the index of a random variation of the sound. It is never the one that was played last, unless there is only one.</summary>
    internal int SelectVariation()
        => VariationCount == 1 ? 0 : lastVariation = (lastVariation + Random.Shared.Next(1, VariationCount)) % VariationCount;

    public override string ToString() => Name;

    /// <summary>Loads a clip. If its file is missing or damaged, the clip is silent, because the game can be played without it.</summary>
    internal static async Task<AudioClip?> Load(AssetSource source)
    {
        try
        {
            return new AudioClip(source.Key, await source.Read());
        }
        catch (ContentException exception)
        {
            Log.Warning($"The sound {source.Key} is missing or damaged, so it is silent. Install the game again, or run tools/bake. {exception.Message}");
            return new AudioClip(source.Key, new short[1], 1);
        }
    }
}
