using System.Buffers.Binary;
using Concentus;
using Concentus.Enums;

namespace Engine;

/// <summary>
/// How sound lies in the content: its length, channels, takes and whether music steps back for it, then one Opus packet after the other, each with its size.
/// The first packets only repeat what comes before the beginning, for a decoder needs a moment to find its way.
/// </summary>
public static class AudioFile
{
    /// <summary>Samples a second, the same in all sound.</summary>
    public const int Rate = 48000;

    /// <summary>Samples of each channel in a packet.</summary>
    public const int BlockLength = 960;

    /// <summary>How many packets a decoder reads in advance.</summary>
    internal const int Approach = 12;

    const int HeaderSize = 8, LargestPacket = 1275;
    const int MusicRate = 96_000, EffectRate = 56_000;

    // Whatever else the machine has: the same sound everywhere.
    static AudioFile() => OpusCodecFactory.AttemptToUseNativeLibrary = false;

    /// <param name="samples">The channels, one or two, in turn.</param>
    /// <param name="loops">Whether the end leads back to the beginning, so that no seam may be heard.</param>
    /// <param name="takes">How often the samples hold the sound, each time a little different and a number of whole packets long.</param>
    /// <param name="leads">Whether music steps back for it.</param>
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

    /// <summary>Says how many samples, channels and takes a file has and where its packets are, or fails where it is broken.</summary>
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
        if (packets.Count != Approach + BlocksIn(length) * takes) throw new ContentException($"{name} is not whole.");
        return (length, channelCount, takes, file[6] == 1, [.. packets]);
    }

    internal static int BlocksIn(int length) => (length - 1) / BlockLength + 1;
}
