namespace Baker;

/// <summary>What is baked together: done anew when one of its sources has changed.</summary>
sealed record BakeJob(SourceFile[] Sources, Func<IEnumerable<Baked>> Bake)
{
    /// <summary>Whether it takes hundreds of megabytes.</summary>
    public bool IsLarge { get; init; }
}
