namespace Kelto;

/// <summary>Thrown if the file of a table cannot be used. The message tells which table, row and column contain the error.</summary>
public sealed class TableException(string table, string fault, Exception? cause = null) : Exception($"Table {table}: {fault}", cause);
