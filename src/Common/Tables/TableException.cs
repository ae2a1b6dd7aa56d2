namespace Kelto;

/// <summary>A table's file that cannot be used; the message says which table, row and column are at fault.</summary>
public sealed class TableException(string table, string fault, Exception? cause = null) : Exception($"Table {table}: {fault}", cause);
