using System.Collections.Concurrent;

namespace Baker;

/// <summary>Does many things side by side, as far as there is memory for them.</summary>
sealed class Oven
{
    /// <summary>How many large things are done at once.</summary>
    const int MostLarge = 3;

    const long MostGarbage = 200 << 20;

    long held;

    public void Run(IEnumerable<(bool IsLarge, Action Work)> jobs)
    {
        using var room = new SemaphoreSlim(MostLarge);
        // A job that waits for its own helpers would else have ever more others begin beside it, each with its pictures.
        var together = new ParallelOptions { MaxDegreeOfParallelism = Environment.ProcessorCount };
        Parallel.ForEach(Partitioner.Create(InTurn([.. jobs], room), EnumerablePartitionerOptions.NoBuffering), together, job =>
        {
            job.Work();
            if (job.IsLarge) room.Release();
            TidyUp();
        });
    }

    /// <summary>Returns the jobs in their order. While too many large ones run, the small ones behind them go first.</summary>
    static IEnumerable<(bool IsLarge, Action Work)> InTurn(List<(bool IsLarge, Action Work)> jobs, SemaphoreSlim room)
    {
        while (jobs.Count > 0)
        {
            var next = jobs.FindIndex(job => !job.IsLarge || room.Wait(0));
            if (next < 0)
            {
                room.Wait();
                next = 0;
            }
            yield return jobs[next];
            jobs.RemoveAt(next);
        }
    }

    /// <summary>Left alone, the collector waits until gigabytes have gathered.</summary>
    void TidyUp()
    {
        if (GC.GetTotalMemory(forceFullCollection: false) < Volatile.Read(ref held) + MostGarbage) return;
        GC.Collect();
        Volatile.Write(ref held, GC.GetTotalMemory(forceFullCollection: false));
    }
}
