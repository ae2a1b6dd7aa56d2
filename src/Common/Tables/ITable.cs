namespace Kelto;

/// <summary>A table, whatever its rows are.</summary>
public interface ITable
{
    /// <summary>Loads it anew. When that fails, what was loaded before stays.</summary>
    Task InitializeAsync();
}
