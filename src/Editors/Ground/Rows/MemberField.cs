namespace Kelto.Editors;

/// <summary>Describes a row of an editor: the value that it shows, and its label.</summary>
/// <param name="Member">Name of the value. For a value inside another object, this is a path such as "looks.size".</param>
public sealed record MemberField(string Member, string Label)
{
    /// <summary>Unit that is displayed after a number.</summary>
    public string Unit { get; init; } = "";

    /// <summary>
    /// Minimum and maximum of the slider. The row has a slider only if Max is larger than Min. A typed number outside of this range becomes the nearest one
    /// inside.
    /// </summary>
    public float Min { get; init; }

    public float Max { get; init; }

    /// <summary>Minimum and maximum of a number without a slider. A number outside of this range is rejected. Null allows every number.</summary>
    public (float Min, float Max)? Limits { get; init; }

    /// <summary>Type of the files from which the author can select the value; null if the value is not a file name.</summary>
    public RTE.FileExtension? Files { get; init; }

    /// <summary>Folder that the file dialog shows first.</summary>
    public string Folder { get; init; } = "aa";
}
