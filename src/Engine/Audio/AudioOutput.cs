using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>The audio device. It requests samples on its own thread, so a long frame does not interrupt the sound.</summary>
static unsafe class AudioOutput
{
    const int TimeoutMilliseconds = 2000;

    // The current operation of the device. The game never waits for it, because a broken sound server may not respond.
    static Task work = Task.CompletedTask;
    static SDL_AudioStream* stream;
    static float[] buffer = [];
    static long lastRequest;
    static volatile bool isPlaying;

    public static bool IsOpen { get; private set; }

    /// <summary>True while the device plays. It then controls the time of all sounds.</summary>
    public static bool IsPlaying => isPlaying;

    public static void Open()
    {
        if (!IsOpen) Enqueue(Start);
        IsOpen = true;
    }

    public static void Restart()
    {
        Enqueue(Stop);
        Enqueue(Start);
    }

    public static void Close()
    {
        if (!IsOpen) return;
        Enqueue(Stop);
        work.Wait(1000);
        IsOpen = false;
    }

    /// <summary>Returns true once after the device has stopped requesting samples.</summary>
    public static bool HasJustFailed()
    {
        if (!isPlaying || Environment.TickCount64 - Volatile.Read(ref lastRequest) < TimeoutMilliseconds) return false;
        isPlaying = false;
        return true;
    }

    static void Enqueue(Action action) => work = work.ContinueWith(_ => action());

    static void Stop()
    {
        if (stream is null) return;
        SDL_DestroyAudioStream(stream);
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        stream = null;
        isPlaying = false;
    }

    static void Start()
    {
        var form = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = 2, freq = AudioFile.Rate };
        if (SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO)) stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &form, &FillBuffer, 0);
        if (stream is null) Log.Warning($"The audio device cannot be opened: {SDL_GetError()}");
        else SDL_ResumeAudioStreamDevice(stream);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void FillBuffer(nint _, SDL_AudioStream* to, int missingBytes, int wantedBytes)
    {
        Volatile.Write(ref lastRequest, Environment.TickCount64);
        isPlaying = true;
        var count = missingBytes / sizeof(float);
        if (buffer.Length < count) buffer = new float[count];
        var samples = buffer.AsSpan(0, count);
        Mixer.Mix(samples);
        fixed (float* start = samples) SDL_PutAudioStreamData(to, (nint)start, count * sizeof(float));
    }
}
