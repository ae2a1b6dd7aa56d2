using Concentus;

namespace Engine;

/// <summary>Gives a clip block by block. To go on costs least; where it leaps, it first hears what comes before.</summary>
sealed class AudioReader(AudioClip clip, int take = 0)
{
    readonly short[] block = new short[AudioFile.BlockLength * clip.ChannelCount];
    readonly IOpusDecoder? decoder = clip.Samples is null ? OpusCodecFactory.CreateDecoder(AudioFile.Rate, clip.ChannelCount) : null;
    readonly int first = take * AudioFile.BlocksIn(clip.SampleCount);
    int current = -2;

    /// <summary>The channels in turn. Of the last block only as much counts as the clip is long.</summary>
    public ReadOnlySpan<short> Read(int index)
    {
        index += first;
        if (clip.Samples is { } samples) return samples.AsSpan(index * block.Length);
        if (index == current) return block;
        if (index != current + 1)
            for (var i = index; i < index + AudioFile.Approach; i++) Unpack(i);
        Unpack(index + AudioFile.Approach);
        current = index;
        return block;
    }

    public short[] ReadAll()
    {
        var samples = new short[clip.SampleCount * clip.TakeCount * clip.ChannelCount];
        for (var at = 0; at < samples.Length; at += block.Length)
            Read(at / block.Length)[..Math.Min(block.Length, samples.Length - at)].CopyTo(samples.AsSpan(at));
        return samples;
    }

    void Unpack(int packet) => decoder!.Decode(clip.Packet(packet), block, AudioFile.BlockLength);
}
