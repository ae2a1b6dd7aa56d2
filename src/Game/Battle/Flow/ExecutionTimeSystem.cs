using System.Diagnostics;

namespace Kelto;

/// <summary>A watch for whoever wants to know how long something takes in a battle.</summary>
public sealed class ExecutionTimeSystem : IGameSystem
{
    public readonly Stopwatch time = new();

    /// <summary>Writes the time into the log.</summary>
    /// <param name="number">In seconds, minutes, hours or days for 1 to 4, else in milliseconds.</param>
    public void TimeLogError(int number)
    {
        var passed = time.Elapsed;
        Log.Error("總執行: " + number switch
        {
            1 => $"{passed.TotalSeconds} 秒",
            2 => $"{passed.TotalMinutes} 分",
            3 => $"{passed.TotalHours} 小時",
            4 => $"{passed.TotalDays} 日",
            _ => $"{passed.TotalMilliseconds} 毫秒",
        });
    }
}
