namespace Kelto.Editors;

/// <summary>Which value a row shows, and how. A value in a record of the thing is reached by a path, "looks.size".</summary>
public sealed record MemberField(string Member, string Label)
{
    /// <summary>Stands behind a number.</summary>
    public string Unit { get; init; } = "";

    /// <summary>With both ends, a number can be slid between them, too.</summary>
    public float Min { get; init; }

    public float Max { get; init; }

    /// <summary>A text that is the name of a file is chosen among those of this kind.</summary>
    public RTE.FileExtension? Files { get; init; }

    /// <summary>Where the choice begins.</summary>
    public string Folder { get; init; } = "aa";
}
