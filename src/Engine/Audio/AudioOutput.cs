using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine;

/// <summary>The machine's device for sound. It takes what it needs from a thread of its own: however long a frame takes, nothing crackles.</summary>
static unsafe class AudioOutput
{
    const int LongestSilence = 2000;

    // A stream in the middle is played at eleven sixteenths of its volume.
    const float FullVolume = 16 / 11f;

    // A sound server that has died may never answer: nothing here makes the game wait for it.
    static Task work = Task.CompletedTask;
    static AudioStream stream;
    static long lastTaken;
    static volatile bool isPlaying;

    public static bool IsOpen { get; private set; }

    /// <summary>Whether the device takes the sound, and with it moves its time.</summary>
    public static bool IsPlaying => isPlaying;

    public static void Open()
    {
        if (!IsOpen) Do(Start);
        IsOpen = true;
    }

    public static void Restart()
    {
        Do(Stop);
        Do(Start);
    }

    public static void Close()
    {
        if (!IsOpen) return;
        Do(Stop);
        work.Wait(1000);
        IsOpen = false;
    }

    /// <summary>Says once when the device has stopped taking anything.</summary>
    public static bool HasJustFailed()
    {
        if (!isPlaying || Environment.TickCount64 - Volatile.Read(ref lastTaken) < LongestSilence) return false;
        isPlaying = false;
        return true;
    }

    static void Do(Action step) => work = work.ContinueWith(_ => step());

    static void Stop()
    {
        if (!Raylib.IsAudioDeviceReady()) return;
        Raylib.UnloadAudioStream(stream);
        Raylib.CloseAudioDevice();
        isPlaying = false;
    }

    static void Start()
    {
        Raylib.InitAudioDevice();
        if (!Raylib.IsAudioDeviceReady())
        {
            Log.Warning("The machine has no device for sound.");
            return;
        }
        stream = Raylib.LoadAudioStream(AudioFile.Rate, 32, 2);
        Raylib.SetAudioStreamVolume(stream, FullVolume);
        Raylib.SetAudioStreamCallback(stream, &Take);
        Raylib.PlayAudioStream(stream);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Take(void* samples, uint count)
    {
        Volatile.Write(ref lastTaken, Environment.TickCount64);
        isPlaying = true;
        Mixer.Mix(new Span<float>(samples, (int)count * 2));
    }
}
