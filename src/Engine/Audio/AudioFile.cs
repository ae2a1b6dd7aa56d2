using System.Buffers.Binary;
using Concentus;
using Concentus.Enums;

namespace Engine;

/// <summary>
/// How sound lies in the content: its length and channels, then one Opus packet after the other, each with its size.
/// The first packets only repeat what comes before the beginning, for a decoder needs a moment to find its way.
/// </summary>
public static class AudioFile
{
    /// <summary>Samples a second, the same in all sound.</summary>
    public const int Rate = 48000;

    /// <summary>Samples of each channel in a packet.</summary>
    internal const int BlockLength = 960;

    /// <summary>How many packets a decoder reads in advance.</summary>
    internal const int Approach = 12;

    const int HeaderSize = 8, LargestPacket = 1275;
    const int MusicRate = 96_000, EffectRate = 56_000;

    // Whatever else the machine has: the same sound everywhere.
    static AudioFile() => OpusCodecFactory.AttemptToUseNativeLibrary = false;

    /// <param name="samples">The channels, one or two, in turn.</param>
    /// <param name="loops">Whether the end leads back to the beginning, so that no seam may be heard.</param>
    public static byte[] Write(short[] samples, int channelCount, bool loops)
    {
        using var encoder = OpusCodecFactory.CreateEncoder(Rate, channelCount, OpusApplication.OPUS_APPLICATION_AUDIO);
        encoder.SignalType = OpusSignal.OPUS_SIGNAL_MUSIC;
        encoder.Complexity = 5;
        encoder.Bitrate = channelCount == 2 ? MusicRate : EffectRate;

        var length = samples.Length / channelCount;
        var file = new MemoryStream();
        Span<byte> header = stackalloc byte[HeaderSize];
        BinaryPrimitives.WriteInt32LittleEndian(header, length);
        BinaryPrimitives.WriteInt32LittleEndian(header[4..], channelCount);
        file.Write(header);

        var block = new short[BlockLength * channelCount];
        var packet = new byte[LargestPacket];
        for (var start = -Approach * BlockLength; start < length; start += BlockLength)
        {
            // What goes in comes out a little later.
            var ahead = start + encoder.Lookahead;
            for (var i = 0; i < BlockLength; i++)
            {
                var at = ahead + i;
                while (loops && at < 0) at += length;
                while (loops && at >= length) at -= length;
                for (var channel = 0; channel < channelCount; channel++)
                    block[i * channelCount + channel] = at >= 0 && at < length ? samples[at * channelCount + channel] : (short)0;
            }
            var size = encoder.Encode(block, BlockLength, packet, packet.Length);
            file.WriteByte((byte)size);
            file.WriteByte((byte)(size >> 8));
            file.Write(packet, 0, size);
        }
        return file.ToArray();
    }

    /// <summary>Says how many samples and channels a file has and where its packets are, or fails where it is broken.</summary>
    internal static (int Length, int ChannelCount, Range[] Packets) ReadHeader(string name, byte[] file)
    {
        if (file.Length < HeaderSize) throw new ContentException($"{name} is no sound.");
        var (length, channelCount) = (BinaryPrimitives.ReadInt32LittleEndian(file), BinaryPrimitives.ReadInt32LittleEndian(file.AsSpan(4)));
        if (length <= 0 || channelCount is not (1 or 2)) throw new ContentException($"{name} is no sound.");

        var packets = new List<Range>();
        for (var at = HeaderSize; at + 2 <= file.Length;)
        {
            var start = at + 2;
            at = start + BinaryPrimitives.ReadUInt16LittleEndian(file.AsSpan(at));
            if (at <= file.Length) packets.Add(start..at);
        }
        if (packets.Count != Approach + (length - 1) / BlockLength + 1) throw new ContentException($"{name} is not whole.");
        return (length, channelCount, [.. packets]);
    }
}
