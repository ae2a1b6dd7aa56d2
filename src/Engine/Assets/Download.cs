namespace Engine;

/// <summary>A running download. It runs on background threads and reports its progress.</summary>
public sealed class Download
{
    readonly long size;
    long received;

    internal Download(ContentFile[] files, Func<ContentFile, Task> fetch)
    {
        size = files.Sum(file => file.Size);
        Done = Task.Run(() => Parallel.ForEachAsync(files, new ParallelOptions { MaxDegreeOfParallelism = 6 }, async (file, _) =>
        {
            await fetch(file);
            Interlocked.Add(ref received, file.Size);
        }));
    }

    /// <summary>
    /// Ends when all files are downloaded. Fails if one of them cannot be downloaded. Finished files are kept and need not be downloaded again.
    /// </summary>
    public Task Done { get; }

    /// <summary>Progress from 0 to 1.</summary>
    public float Progress => size == 0 ? 1 : (float)((double)Interlocked.Read(ref received) / size);
}
