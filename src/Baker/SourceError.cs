namespace Baker;

/// <summary>What is wrong with a source, and where; line 0 is the file as a whole.</summary>
sealed class SourceError(SourceFile file, int line, string message) : Exception($"content/{file.Path}({line}): {message}");
