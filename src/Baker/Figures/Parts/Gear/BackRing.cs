namespace Baker.Figures;

/// <summary>A ring of gold sewn on the back, where heroines are mostly seen from.</summary>
sealed class BackRing : Part
{
    public override void Build(Figure figure)
    {
        var mesh = figure.Use(figure.Sheet.Trim, Matter.Cloth, "Chest", 0.5f);
        mesh.Hoop(18, angle => figure.OnTorso(180 + MathF.Cos(angle) * 25, 0.945f + MathF.Sin(angle) * 0.043f, 0.002f), 0.005f, 0.005f, Vector3.UnitZ);
        mesh.Ball(figure.OnTorso(180, 0.945f, 0), new Vector3(0.018f, 0.018f, 0.008f), 8);
    }
}
