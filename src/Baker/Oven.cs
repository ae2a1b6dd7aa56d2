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
        Parallel.ForEach(Partitioner.Create(InTurn(jobs.ToLookup(static job => job.IsLarge, static job => job.Work), room), EnumerablePartitionerOptions.NoBuffering), together, job =>
        {
            job.Work();
            if (job.IsLarge) room.Release();
            TidyUp();
        });
    }

    /// <summary>The large jobs come first, but only a few at once: the others go beside them.</summary>
    static IEnumerable<(bool IsLarge, Action Work)> InTurn(ILookup<bool, Action> jobs, SemaphoreSlim room)
    {
        var (large, small) = (new Queue<Action>(jobs[true]), new Queue<Action>(jobs[false]));
        while (large.Count + small.Count > 0)
            yield return large.Count > 0 && room.Wait(small.Count > 0 ? 0 : Timeout.Infinite) ? (true, large.Dequeue()) : (false, small.Dequeue());
    }

    /// <summary>Left alone, the collector waits until gigabytes have gathered.</summary>
    void TidyUp()
    {
        if (GC.GetTotalMemory(forceFullCollection: false) < Volatile.Read(ref held) + MostGarbage) return;
        GC.Collect();
        Volatile.Write(ref held, GC.GetTotalMemory(forceFullCollection: false));
    }
}
