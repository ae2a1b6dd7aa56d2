namespace Kelto.Editors;

/// <summary>Which value a row shows, and how. A value in a record of the thing is reached by a path, "looks.size".</summary>
public sealed record MemberField(string Member, string Label)
{
    /// <summary>Stands behind a number.</summary>
    public string Unit { get; init; } = "";

    /// <summary>If Max is larger than Min, the row has a slider, and a typed number outside of this range becomes the nearest one inside.</summary>
    public float Min { get; init; }

    public float Max { get; init; }

    /// <summary>Range of a number without a slider. A number outside of it is rejected. Null allows every number.</summary>
    public (float Min, float Max)? Limits { get; init; }

    /// <summary>A text that is the name of a file is chosen among those of this kind.</summary>
    public RTE.FileExtension? Files { get; init; }

    /// <summary>Where the choice begins.</summary>
    public string Folder { get; init; } = "aa";
}
