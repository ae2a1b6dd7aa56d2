/*
 * Runs a cord down the torso at Yaw and hangs a gourd or a tasselled stone from its lower end.
 * Everything shares the skirt's hold, so the pieces swing together.
 */
namespace Baker.Figures;

/// <summary>What hangs from the waist at her right: a jade with a tassel, or a gourd.</summary>
sealed class Pendant : Part
{
    public Vector3 Color { get; set; } = new(0.31f, 0.65f, 0.55f);
    public bool Gourd { get; set; }
    public float Yaw { get; set; } = 40;

    public override void Build(Figure figure)
    {
        var skirt = figure.HangAsSkirt();
        var stone = figure.OnTorso(Yaw, 0.605f, 0.048f);
        figure.Use(figure.Sheet.Trim, Matter.Cloth, skirt).Stick(figure.OnTorso(Yaw, 0.73f, 0.018f), stone, 0.004f, 0.004f, 6);
        var mesh = figure.Use(Color, Matter.Lacquer, skirt);
        if (Gourd)
        {
            mesh.Ball(stone, new Vector3(0.020f, 0.021f, 0.020f), 10);
            // The radii add up to 0.049 over a distance of 0.036, so the balls overlap and leave a
            // waist between them.
            mesh.Ball(stone - new Vector3(0, 0.036f, 0), new Vector3(0.029f, 0.028f, 0.029f), 12);
            return;
        }
        mesh.Ball(stone, new Vector3(0.017f, 0.017f, 0.010f), 10);
        // Its rounded top reaches up into the stone, so no gap shows.
        figure.Use(figure.Sheet.Trim, Matter.Cloth, skirt).Loft(8, 1, Vector3.UnitX, [new(stone - new Vector3(0, 0.018f, 0), 0.007f, 0.007f),
            new(stone - new Vector3(0, 0.070f, 0), 0.013f, 0.013f)], 1, 0.3f);
    }
}
