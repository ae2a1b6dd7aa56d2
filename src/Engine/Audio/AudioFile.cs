using System.Buffers.Binary;
using Concentus;
using Concentus.Enums;

namespace Engine;

/// <summary>
/// File format of sounds: a header, then Opus packets, each with its size. Decoding starts with some packets from before the start, because the decoder needs
/// them to adapt.
/// </summary>
public static class AudioFile
{
    /// <summary>Samples per second, for all sounds.</summary>
    public const int Rate = 48000;

    /// <summary>Samples per channel in one packet.</summary>
    public const int BlockLength = 960;

    /// <summary>Number of packets that the decoder reads in advance.</summary>
    internal const int LookaheadPackets = 12;

    const int HeaderSize = 8, LargestPacket = 1275;
    const int MusicRate = 96_000, EffectRate = 56_000;

    // Always use the same decoder, so that the game sounds the same on every computer.
    static AudioFile() => OpusCodecFactory.AttemptToUseNativeLibrary = false;

    /// <param name="samples">Samples of all channels, interleaved.</param>
    /// <param name="loops">True if the sound loops. Its end and start are then encoded without an audible seam.</param>
    /// <param name="takes">Number of variations in the samples. Each must have the same length, a multiple of <see cref="BlockLength"/>.</param>
    /// <param name="leads">True if the sound lowers the music.</param>
    public static byte[] Write(short[] samples, int channelCount, bool loops, int takes = 1, bool leads = false)
    {
        using var encoder = OpusCodecFactory.CreateEncoder(Rate, channelCount, OpusApplication.OPUS_APPLICATION_AUDIO);
        encoder.SignalType = OpusSignal.OPUS_SIGNAL_MUSIC;
        encoder.Complexity = 5;
        encoder.Bitrate = channelCount == 2 ? MusicRate : EffectRate;

        var length = samples.Length / channelCount;
        var file = new MemoryStream();
        Span<byte> header = stackalloc byte[HeaderSize];
        header.Clear();
        BinaryPrimitives.WriteInt32LittleEndian(header, length / takes);
        (header[4], header[5], header[6]) = ((byte)channelCount, (byte)takes, leads ? (byte)1 : (byte)0);
        file.Write(header);

        var block = new short[BlockLength * channelCount];
        var packet = new byte[LargestPacket];
        for (var start = -LookaheadPackets * BlockLength; start < length; start += BlockLength)
        {
            // The encoder delays the sound, so read ahead by this delay.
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

    /// <summary>Reads the header and finds the packets. Throws if the file is damaged.</summary>
    internal static (int Length, int ChannelCount, int TakeCount, bool Leads, Range[] Packets) ReadHeader(string name, byte[] file)
    {
        if (file.Length < HeaderSize) throw new ContentException($"{name} is no sound.");
        var (length, channelCount, takes) = (BinaryPrimitives.ReadInt32LittleEndian(file), file[4], file[5]);
        if (length <= 0 || channelCount is not (1 or 2) || takes == 0) throw new ContentException($"{name} is no sound.");

        var packets = new List<Range>();
        for (var at = HeaderSize; at + 2 <= file.Length;)
        {
            var start = at + 2;
            at = start + BinaryPrimitives.ReadUInt16LittleEndian(file.AsSpan(at));
            if (at <= file.Length) packets.Add(start..at);
        }
        if (packets.Count != LookaheadPackets + CountBlocks(length) * takes) throw new ContentException($"{name} is not whole.");
        return (length, channelCount, takes, file[6] == 1, [.. packets]);
    }

    internal static int CountBlocks(int length) => (length - 1) / BlockLength + 1;
}
