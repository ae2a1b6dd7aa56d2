using System.Buffers.Binary;

namespace Engine;

/// <summary>
/// How sound lies in the content: in the format QOA. Every sample is guessed from the four before it, and three bits say how far off
/// the guess was. That is a fifth of the size and is unpacked in a thousandth of the time that it sounds, from any block on.
/// </summary>
public static class AudioFile
{
    /// <summary>Samples a second, the same in every file.</summary>
    public const int Rate = 32000;

    /// <summary>How many samples of each channel are unpacked together.</summary>
    internal const int BlockLength = 5120;

    const int FileHeader = 8, BlockHeader = 8, GuessSize = 16, SliceLength = 20, SliceSize = 8;

    static readonly int[] scales = [1, 7, 21, 45, 84, 138, 211, 304, 421, 562, 731, 928, 1157, 1419, 1715, 2048];

    /// <summary>What the three bits mean at each scale.</summary>
    static readonly int[] errors = [.. scales.SelectMany(static scale => new[] { 0.75, -0.75, 2.5, -2.5, 4.5, -4.5, 7, -7 }
        .Select(error => (int)Math.Round(scale * error, MidpointRounding.AwayFromZero)))];

    /// <summary>The bits that come nearest to an error of -8 to 8 scales.</summary>
    static readonly byte[] nearest = [7, 7, 7, 5, 5, 3, 3, 1, 0, 0, 2, 2, 4, 4, 6, 6, 6];

    /// <param name="samples">The channels, one or two, in turn.</param>
    public static byte[] Write(ReadOnlySpan<short> samples, int channelCount)
    {
        var count = samples.Length / channelCount;
        var file = new byte[SizeOf(count, channelCount)];
        "qoaf"u8.CopyTo(file);
        BinaryPrimitives.WriteInt32BigEndian(file.AsSpan(4), count);

        var guesses = new Guess[channelCount];
        var lastScales = new int[channelCount];
        Array.Fill(guesses, Guess.First);
        for (int start = 0, at = FileHeader; start < count; start += BlockLength)
        {
            var length = Math.Min(BlockLength, count - start);
            var size = BlockSize(length, channelCount);
            var block = file.AsSpan(at, size);
            BinaryPrimitives.WriteInt32BigEndian(block, channelCount << 24 | Rate);
            BinaryPrimitives.WriteUInt16BigEndian(block[4..], (ushort)length);
            BinaryPrimitives.WriteUInt16BigEndian(block[6..], (ushort)size);
            for (var channel = 0; channel < channelCount; channel++) guesses[channel].Write(block[(BlockHeader + channel * GuessSize)..]);

            var slices = block[(BlockHeader + channelCount * GuessSize)..];
            for (var first = 0; first < length; first += SliceLength)
                for (var channel = 0; channel < channelCount; channel++)
                {
                    var part = samples[((start + first) * channelCount + channel)..];
                    var slice = Pack(part, channelCount, Math.Min(SliceLength, length - first), ref guesses[channel], ref lastScales[channel]);
                    BinaryPrimitives.WriteUInt64BigEndian(slices, slice);
                    slices = slices[SliceSize..];
                }
            at += size;
        }
        return file;
    }

    /// <summary>Says how many samples and channels a file has, or fails where it is no such file or not whole.</summary>
    internal static (int SampleCount, int ChannelCount) ReadHeader(string name, ReadOnlySpan<byte> file)
    {
        if (file.Length < FileHeader + BlockHeader || !file.StartsWith("qoaf"u8)) throw new ContentException($"{name} is no sound.");
        var count = BinaryPrimitives.ReadInt32BigEndian(file[4..]);
        var (channelCount, rate) = (file[FileHeader], BinaryPrimitives.ReadInt32BigEndian(file[FileHeader..]) & 0xffffff);
        if (count <= 0 || channelCount is not (1 or 2) || rate != Rate || file.Length != SizeOf(count, channelCount))
            throw new ContentException($"{name} is a broken sound.");
        return (count, channelCount);
    }

    /// <summary>Unpacks one block, the channels in turn. The last block may be shorter than the others.</summary>
    internal static void Unpack(ReadOnlySpan<byte> file, int sampleCount, int channelCount, int block, Span<short> samples)
    {
        var length = Math.Min(BlockLength, sampleCount - block * BlockLength);
        var rest = file[(FileHeader + block * BlockSize(BlockLength, channelCount) + BlockHeader)..];
        for (var channel = 0; channel < channelCount; channel++)
        {
            var guess = Guess.Read(rest[(channel * GuessSize)..]);
            var slices = rest[(channelCount * GuessSize + channel * SliceSize)..];
            for (var first = 0; first < length; first += SliceLength)
            {
                var slice = BinaryPrimitives.ReadUInt64BigEndian(slices[(first / SliceLength * channelCount * SliceSize)..]);
                var scale = (int)(slice >> 60) * 8;
                for (var i = first; i < Math.Min(first + SliceLength, length); i++)
                {
                    slice <<= i == first ? 4 : 3;
                    samples[i * channelCount + channel] = (short)guess.Correct(errors[scale + (int)(slice >> 61)]);
                }
            }
        }
    }

    /// <summary>Tries every scale and takes the one that comes nearest.</summary>
    static ulong Pack(ReadOnlySpan<short> samples, int step, int length, ref Guess guess, ref int lastScale)
    {
        var (best, least, bestGuess, start) = (0ul, long.MaxValue, guess, lastScale);
        for (var attempt = 0; attempt < scales.Length; attempt++)
        {
            var scale = (start + attempt) % scales.Length;
            var (slice, sum, trial) = ((ulong)scale, 0L, guess);
            for (var i = 0; i < length && sum < least; i++)
            {
                int sample = samples[i * step];
                var bits = nearest[Math.Clamp((int)MathF.Round((float)(sample - trial.Next) / scales[scale]), -8, 8) + 8];
                slice = slice << 3 | bits;
                long off = sample - trial.Correct(errors[scale * 8 + bits]);
                sum += off * off + trial.Strain;
            }
            if (sum < least) (best, least, bestGuess, lastScale) = (slice << 3 * (SliceLength - length), sum, trial, scale);
        }
        guess = bestGuess;
        return best;
    }

    static int SizeOf(int count, int channelCount)
        => FileHeader + count / BlockLength * BlockSize(BlockLength, channelCount) + (count % BlockLength is > 0 and var rest ? BlockSize(rest, channelCount) : 0);

    static int BlockSize(int length, int channelCount)
        => BlockHeader + channelCount * (GuessSize + (length + SliceLength - 1) / SliceLength * SliceSize);

    /// <summary>The last four samples, each with its weight for the next one. The weights learn from every error.</summary>
    struct Guess
    {
        int a, b, c, d, weightA, weightB, weightC, weightD;

        public static Guess First => new() { weightC = -1 << 13, weightD = 1 << 14 };

        public readonly int Next => a * weightA + b * weightB + c * weightC + d * weightD >> 13;

        /// <summary>Keeps the weights from growing until they no longer fit.</summary>
        public readonly long Strain
        {
            get
            {
                var over = Math.Max(0, ((long)weightA * weightA + (long)weightB * weightB + (long)weightC * weightC + (long)weightD * weightD >> 18) - 0x8ff);
                return over * over;
            }
        }

        public int Correct(int error)
        {
            var sample = Math.Clamp(Next + error, short.MinValue, short.MaxValue);
            var change = error >> 4;
            weightA += a < 0 ? -change : change;
            weightB += b < 0 ? -change : change;
            weightC += c < 0 ? -change : change;
            weightD += d < 0 ? -change : change;
            (a, b, c, d) = (b, c, d, sample);
            return sample;
        }

        public readonly void Write(Span<byte> bytes)
        {
            foreach (var word in (ReadOnlySpan<int>)[a, b, c, d, weightA, weightB, weightC, weightD])
            {
                BinaryPrimitives.WriteInt16BigEndian(bytes, (short)word);
                bytes = bytes[2..];
            }
        }

        public static Guess Read(ReadOnlySpan<byte> bytes)
        {
            return new Guess
            {
                a = Word(bytes, 0), b = Word(bytes, 1), c = Word(bytes, 2), d = Word(bytes, 3),
                weightA = Word(bytes, 4), weightB = Word(bytes, 5), weightC = Word(bytes, 6), weightD = Word(bytes, 7),
            };

            static short Word(ReadOnlySpan<byte> bytes, int index) => BinaryPrimitives.ReadInt16BigEndian(bytes[(index * 2)..]);
        }
    }
}
