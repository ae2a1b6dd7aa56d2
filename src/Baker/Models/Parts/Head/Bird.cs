/*
 * Models a perched bird from balls and sticks in its own small coordinates, while one transform on
 * the shared mesh enlarges it, turns it and puts it on the head.
 */
namespace Baker.Models;

/// <summary>A small bird that sits on the head and looks to the character's left.</summary>
sealed class Bird : Part
{
    const float Size = 1.4f;
    static readonly Vector3 feathers = new(0.97f, 0.93f, 0.86f), cap = new(0.55f, 0.34f, 0.24f);

    /// <summary>Position of the bird relative to the center of the head, in model units.</summary>
    public Vector3 At { get; set; } = new(0, 0.27f, -0.07f);

    public override bool IsInEveryOutfit => true;

    public override void Build(CharacterBuilder character)
    {
        var mesh = character.SetMaterial(feathers, Matter.Cloth, "Head", 0.8f);
        // The matrices apply from left to right: enlarge, turn, then move. The turn of -0.9
        // radians points the beak, which is at positive Z, towards negative X, the character's
        // left.
        mesh.Transform = Matrix4x4.CreateScale(Size) * Matrix4x4.CreateRotationY(-0.9f) * Matrix4x4.CreateTranslation(CharacterBuilder.HeadCenter + At);
        mesh.Ball(new Vector3(0, 0.034f, 0), new Vector3(0.032f, 0.032f, 0.044f), 14);
        mesh.Ball(new Vector3(0, 0.072f, 0.026f), 0.026f, 12);
        character.SetMaterial(cap, Matter.Cloth, "Head", 0.7f).Ball(new Vector3(0, 0.082f, 0.020f), new Vector3(0.024f, 0.019f, 0.025f), 12);
        // SetMaterial changes the brush of the same mesh, so wings and tail get the color of the
        // cap.
        foreach (var side in CharacterBuilder.Sides) mesh.Ball(new Vector3(side * 0.027f, 0.038f, -0.010f), new Vector3(0.010f, 0.022f, 0.038f), 10);
        mesh.Stick(new Vector3(0, 0.040f, -0.030f), new Vector3(0, 0.052f, -0.085f), 0.013f, 0.009f, 6);
        character.SetMaterial(character.Parameters.Trim, Matter.Lacquer, "Head", 0.6f).Stick(new Vector3(0, 0.070f, 0.048f), new Vector3(0, 0.067f, 0.068f), 0.007f, 0.001f, 6);
        // Without this reset, the bird's transform would also move what is added to the mesh
        // later.
        mesh.Transform = Matrix4x4.Identity;
    }
}
