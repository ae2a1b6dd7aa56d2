using System.Buffers.Binary;
using Concentus;
using Concentus.Enums;

namespace Engine;

/// <summary>
/// File format of sounds: a header, then Opus packets, each with its size. Some additional packets come before the sound itself, because the decoder needs them
/// to adapt.
/// </summary>
public static class AudioFile
{
    /// <summary>Samples per second, for all sounds.</summary>
    public const int Rate = 48000;

    /// <summary>Samples per channel in one packet.</summary>
    public const int BlockLength = 960;

    /// <summary>Number of earlier packets that the decoder must read before the wanted one, because it needs them to adapt.</summary>
    internal const int LookaheadPackets = 12;

    const int HeaderSize = 8, LargestPacket = 1275;
    const int MusicRate = 96_000, EffectRate = 56_000;

    // Always use the same decoder, so that the game sounds the same on every computer.
    static AudioFile() => OpusCodecFactory.AttemptToUseNativeLibrary = false;

    /// <summary>Encodes a sound, and returns the content of its file.</summary>
    /// <param name="samples">Samples of all channels, interleaved.</param>
    /// <param name="loops">True if the sound loops. Its end and start are then encoded without an audible seam.</param>
    /// <param name="variationCount">Number of variations in the samples. Each must have the same length, a multiple of <see cref="BlockLength"/>.</param>
    /// <param name="lowersMusic">True if the sound lowers the music.</param>
    public static byte[] Write(short[] samples, int channelCount, bool loops, int variationCount = 1, bool lowersMusic = false)
    {
        using var encoder = OpusCodecFactory.CreateEncoder(Rate, channelCount, OpusApplication.OPUS_APPLICATION_AUDIO);
        encoder.SignalType = OpusSignal.OPUS_SIGNAL_MUSIC;
        encoder.Complexity = 5;
        encoder.Bitrate = channelCount == 2 ? MusicRate : EffectRate;

        var length = samples.Length / channelCount;
        var file = new MemoryStream();
        Span<byte> header = stackalloc byte[HeaderSize];
        header.Clear();
        BinaryPrimitives.WriteInt32LittleEndian(header, length / variationCount);
        (header[4], header[5], header[6]) = ((byte)channelCount, (byte)variationCount, lowersMusic ? (byte)1 : (byte)0);
        file.Write(header);

        var block = new short[BlockLength * channelCount];
        var packet = new byte[LargestPacket];
        for (var start = -LookaheadPackets * BlockLength; start < length; start += BlockLength)
        {
            // The encoder delays the sound, so read ahead by this delay.
            var sourceStart = start + encoder.Lookahead;
            for (var i = 0; i < BlockLength; i++)
            {
                var position = sourceStart + i;
                while (loops && position < 0) position += length;
                while (loops && position >= length) position -= length;
                for (var channel = 0; channel < channelCount; channel++)
                    block[i * channelCount + channel] = position >= 0 && position < length ? samples[position * channelCount + channel] : (short)0;
            }
            var size = encoder.Encode(block, BlockLength, packet, packet.Length);
            file.WriteByte((byte)size);
            file.WriteByte((byte)(size >> 8));
            file.Write(packet, 0, size);
        }
        return file.ToArray();
    }

    /// <summary>Reads the header and finds the packets. Throws if the file is damaged.</summary>
    internal static (int Length, int ChannelCount, int VariationCount, bool LowersMusic, Range[] Packets) ReadHeader(string name, byte[] file)
    {
        if (file.Length < HeaderSize) throw new ContentException($"{name} is not a sound file.");
        var (length, channelCount, variationCount) = (BinaryPrimitives.ReadInt32LittleEndian(file), file[4], file[5]);
        if (length <= 0 || channelCount is not (1 or 2) || variationCount == 0) throw new ContentException($"{name} is not a sound file.");

        var packets = new List<Range>();
        for (var position = HeaderSize; position + 2 <= file.Length;)
        {
            var start = position + 2;
            position = start + BinaryPrimitives.ReadUInt16LittleEndian(file.AsSpan(position));
            if (position <= file.Length) packets.Add(start..position);
        }
        if (packets.Count != LookaheadPackets + CountBlocks(length) * variationCount) throw new ContentException($"{name} is incomplete.");
        return (length, channelCount, variationCount, file[6] == 1, [.. packets]);
    }

    internal static int CountBlocks(int length) => (length - 1) / BlockLength + 1;
}
