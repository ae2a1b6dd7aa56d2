namespace Baker.Figures;

/// <summary>An outline in x and y with a thickness along z.</summary>
sealed class Plate : Shape
{
    /// <summary>"x y, x y …", seen from everywhere within it.</summary>
    public string Outline { get; set; } = "";
    public float Depth { get; set; } = 0.02f;
    public float Bevel { get; set; } = 0.01f;

    public override void Build(MeshBuilder mesh) => mesh.Plate(Array.ConvertAll(Page.Rows(Outline), row => new Vector2(row[0], row[1])), Depth, Bevel);
}
