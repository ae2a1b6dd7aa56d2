namespace Kelto;

/// <summary>A table, independent of the type of its rows.</summary>
public interface ITable
{
    /// <summary>Loads or reloads the table. If that fails, the previous rows stay.</summary>
    Task InitializeAsync();
}
