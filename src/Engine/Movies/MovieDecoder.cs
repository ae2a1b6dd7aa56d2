using System.Collections.Concurrent;
using System.ComponentModel;
using System.Diagnostics;
using System.Runtime.InteropServices;
using System.Threading.Channels;

namespace Engine;

/// <summary>Decodes a movie with the installed ffmpeg, in separate processes and a few frames in advance.</summary>
sealed class MovieDecoder : IDisposable
{
    public const int FrameRate = 30;

    const int MaxDecodedFrames = 8;

    readonly string path;
    readonly Vector2 size;
    readonly Channel<byte[]> frames = System.Threading.Channels.Channel.CreateBounded<byte[]>(MaxDecodedFrames);
    readonly ConcurrentBag<byte[]> unusedFrames = [];
    readonly CancellationTokenSource end = new();
    readonly Task<AudioClip?> sound;

    public MovieDecoder(string path, Vector2 size)
    {
        this.path = path;
        this.size = size;
        sound = Task.Run(ReadSound);
        Task.Run(ReadFrames);
    }

    /// <summary>True if playback can start, or if decoding has failed.</summary>
    public bool IsReady => sound.IsCompleted && (frames.Reader.Count > 0 || IsOver);

    public bool IsOver => frames.Reader.Completion.IsCompleted;

    /// <summary>The complete sound track. Null if the movie has none. Only available after <see cref="IsReady"/>.</summary>
    public AudioClip? Sound => sound.Result;

    /// <summary>The error message of the decoder, once it has ended; empty if there was none.</summary>
    public string Problem { get; private set; } = "";

    /// <summary>Takes the next frame. Returns false if it is not decoded yet.</summary>
    /// <param name="last">The previous frame, whose memory is reused; null for none.</param>
    public bool TryTake(byte[]? last, out byte[] frame)
    {
        if (!frames.Reader.TryRead(out frame!)) return false;
        if (last is not null) unusedFrames.Add(last);
        return true;
    }

    public void Dispose() => end.Cancel();

    async Task ReadFrames()
    {
        try
        {
            var (width, height) = ((int)size.X, (int)size.Y);
            var fit = $"fps={FrameRate},scale={width}:{height}:force_original_aspect_ratio=decrease,pad={width}:{height}:-1:-1";
            using var process = Start("-map", "0:v:0", "-vf", fit, "-f", "rawvideo", "-pix_fmt", "rgba");
            var errors = process.StandardError.ReadToEndAsync();
            using var stop = end.Token.Register(process.Kill);
            while (true)
            {
                if (!unusedFrames.TryTake(out var frame)) frame = new byte[width * height * 4];
                if (await process.StandardOutput.BaseStream.ReadAtLeastAsync(frame, frame.Length, throwOnEndOfStream: false) < frame.Length) break;
                await frames.Writer.WriteAsync(frame, end.Token);
            }
            Problem = (await errors).Trim();
        }
        catch (Win32Exception)
        {
            Problem = "ffmpeg is not installed.";
        }
        catch (OperationCanceledException) { }
        catch (Exception exception)
        {
            Problem = exception.Message;
        }
        frames.Writer.Complete();
    }

    async Task<AudioClip?> ReadSound()
    {
        try
        {
            using var process = Start("-map", "0:a:0", "-f", "s16le", "-ac", "2", "-ar", AudioFile.Rate.ToString());
            var errors = process.StandardError.ReadToEndAsync();
            using var stop = end.Token.Register(process.Kill);
            var bytes = new MemoryStream();
            await process.StandardOutput.BaseStream.CopyToAsync(bytes);
            await errors;
            var samples = MemoryMarshal.Cast<byte, short>(bytes.GetBuffer().AsSpan(0, (int)bytes.Length / 4 * 4)).ToArray();
            return samples.Length == 0 ? null : new AudioClip(path, samples, 2);
        }
        catch (Win32Exception)
        {
            return null;
        }
    }

    /// <summary>Allows only local files as input. A manipulated movie file could otherwise make ffmpeg open network addresses.</summary>
    Process Start(params string[] output) => Process.Start(new ProcessStartInfo("ffmpeg",
        ["-nostdin", "-v", "error", "-protocol_whitelist", "file", "-i", "file:" + path, .. output, "pipe:1"])
    {
        RedirectStandardOutput = true,
        RedirectStandardError = true,
        CreateNoWindow = true,
    })!;
}
