namespace Engine;

/// <summary>A sound or a piece of music. It stays packed and is unpacked while it sounds, which goes on when the clip is released.</summary>
public sealed class AudioClip
{
    readonly byte[] file;

    /// <param name="file">As <see cref="AudioFile"/> writes it.</param>
    public AudioClip(string name, byte[] file)
    {
        Name = name;
        this.file = file;
        (SampleCount, ChannelCount) = AudioFile.ReadHeader(name, file);
    }

    public string Name { get; }

    /// <summary>In seconds.</summary>
    public float Length => (float)SampleCount / AudioFile.Rate;

    internal int SampleCount { get; }

    internal int ChannelCount { get; }

    public override string ToString() => Name;

    internal void Unpack(int block, Span<short> samples) => AudioFile.Unpack(file, SampleCount, ChannelCount, block, samples);
}
