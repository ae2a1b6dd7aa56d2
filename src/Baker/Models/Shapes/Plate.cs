namespace Baker.Models;

/// <summary>A flat plate. Its outline is in x and y, its thickness along z.</summary>
sealed class Plate : Shape
{
    /// <summary>Corners of the outline in meters: "x y, x y …". Straight lines from the center to all corners must stay inside of the outline.</summary>
    public string Outline { get; set; } = "";

    /// <summary>Half the thickness, in meters.</summary>
    public float Depth { get; set; } = 0.02f;
    public float Bevel { get; set; } = 0.01f;

    public override void Build(MeshBuilder mesh) => mesh.Plate(Array.ConvertAll(AttributeReader.ParseRows(Outline, 2), row => new Vector2(row[0], row[1])), Depth, Bevel);
}
