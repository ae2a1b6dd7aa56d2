using System.Collections.Concurrent;

namespace Baker;

/// <summary>Runs jobs in parallel. Limits the number of jobs that need much memory.</summary>
sealed class Oven
{
    /// <summary>Maximum number of large jobs that run at the same time.</summary>
    const int MaxLargeJobs = 3;

    const long MaxGarbage = 200 << 20;

    long memoryAfterCollection;

    public void Run(IEnumerable<(bool IsLarge, Action Work)> jobs)
    {
        using var room = new SemaphoreSlim(MaxLargeJobs);
        // Without this limit, .NET starts additional jobs while a job waits for its own parallel work. Each needs memory for its images.
        var together = new ParallelOptions { MaxDegreeOfParallelism = Environment.ProcessorCount };
        Parallel.ForEach(Partitioner.Create(OrderJobs([.. jobs], room), EnumerablePartitionerOptions.NoBuffering), together, job =>
        {
            try
            {
                job.Work();
            }
            finally
            {
                if (job.IsLarge) room.Release();
            }
            CollectGarbage();
        });
    }

    /// <summary>
    /// Returns the jobs in their order, with one exception: while the maximum number of large jobs is running, the next large job waits, and the small jobs
    /// behind it go first.
    /// </summary>
    static IEnumerable<(bool IsLarge, Action Work)> OrderJobs(List<(bool IsLarge, Action Work)> jobs, SemaphoreSlim room)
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

    /// <summary>Collects garbage after every 200 MB of new memory. Without this, .NET waits until there are gigabytes of garbage.</summary>
    void CollectGarbage()
    {
        if (GC.GetTotalMemory(forceFullCollection: false) < Volatile.Read(ref memoryAfterCollection) + MaxGarbage) return;
        GC.Collect();
        Volatile.Write(ref memoryAfterCollection, GC.GetTotalMemory(forceFullCollection: false));
    }
}
