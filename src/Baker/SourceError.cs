namespace Baker;

/// <summary>An error in a source file. The message begins with the file and the line; line 0 means the whole file.</summary>
sealed class SourceError(SourceFile file, int line, string message) : Exception($"content/{file.Path}({line}): {message}");
