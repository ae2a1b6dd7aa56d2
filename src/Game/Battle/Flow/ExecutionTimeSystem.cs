using System.Diagnostics;

namespace Kelto;

/// <summary>Stopwatch for developers who measure how long something takes in a battle. Nothing in the game uses it.</summary>
public sealed class ExecutionTimeSystem : IGameSystem
{
    public readonly Stopwatch time = new();

    /// <summary>Writes the elapsed time to the log.</summary>
    /// <param name="number">Unit of the time: 1 for seconds, 2 for minutes, 3 for hours, 4 for days, any other value for milliseconds.</param>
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
