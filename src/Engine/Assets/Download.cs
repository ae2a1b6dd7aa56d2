namespace Engine;

/// <summary>A download that runs. It goes on beside the main thread and can be asked how far it is.</summary>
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

    /// <summary>Fails with the first file that could not be had. Files that came are kept, so that the next download is shorter.</summary>
    public Task Done { get; }

    /// <summary>From 0 to 1.</summary>
    public float Share => size == 0 ? 1 : (float)((double)Interlocked.Read(ref received) / size);
}
