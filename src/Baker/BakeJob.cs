namespace Baker;

/// <summary>What is baked together: done anew when one of its sources has changed.</summary>
sealed record BakeJob(SourceFile[] Sources, Func<IEnumerable<Baked>> Bake);
