using Concentus;

namespace Engine;

/// <summary>Decodes a clip in blocks. Reading the next block is fast. After a jump, several packets before the position must be decoded first.</summary>
sealed class AudioReader(AudioClip clip, int variation = 0)
{
    readonly short[] block = new short[AudioFile.BlockLength * clip.ChannelCount];
    readonly IOpusDecoder? decoder = clip.Samples is null ? OpusCodecFactory.CreateDecoder(AudioFile.Rate, clip.ChannelCount) : null;
    readonly int first = variation * AudioFile.CountBlocks(clip.SampleCount);
    int current = -2;

    /// <summary>Returns the samples of a block, with the channels interleaved. The last block may contain more samples than the clip.</summary>
    public ReadOnlySpan<short> Read(int index)
    {
        index += first;
        if (clip.Samples is { } samples) return samples.AsSpan(index * block.Length);
        if (index == current) return block;
        if (index != current + 1)
            for (var i = index; i < index + AudioFile.LookaheadPackets; i++) Decode(i);
        Decode(index + AudioFile.LookaheadPackets);
        current = index;
        return block;
    }

    public short[] ReadAll()
    {
        var samples = new short[clip.SampleCount * clip.VariationCount * clip.ChannelCount];
        for (var position = 0; position < samples.Length; position += block.Length)
            Read(position / block.Length)[..Math.Min(block.Length, samples.Length - position)].CopyTo(samples.AsSpan(position));
        return samples;
    }

    void Decode(int packet) => decoder!.Decode(clip.Packet(packet), block, AudioFile.BlockLength);
}
