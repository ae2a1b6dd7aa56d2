namespace RTE.CharacterEditor;

/// <summary>
/// A block that units can stand on. The author places it to see how it changes the path of an attack. Its position is the centre of its base.
/// </summary>
public sealed class PreviewBlock : Component
{
    const string Perch = "HighStandBy", Usual = "GeneralStandBy";

    [Authored] public SceneObject looks = null!;
    [Authored] public SceneObject block = null!;
    [Authored] public SceneObject perch = null!;

    public BoxBattleCollider Solid => Get<BoxBattleCollider>()!;

    public float Width { get => Solid.size.X; set => Resize(Solid.size with { X = value }); }

    public float Depth { get => Solid.size.Z; set => Resize(Solid.size with { Z = value }); }

    public float Turn { get => Transform.WorldAngles.Y; set => Transform.WorldAngles = new Vector3(0, value, 0); }

    /// <summary>True if units on the block use the pose for small, high places.</summary>
    public bool IsPerch
    {
        get => Object.Tag == Perch;
        set
        {
            Object.Tag = value ? Perch : Usual;
            (block.ActiveSelf, perch.ActiveSelf) = (!value, value);
        }
    }

    /// <param name="height">Height of the block in metres, 1 or 2.</param>
    public void Raise(int height)
    {
        Object.Layer = Layers.GetIndex($"MovableObject{height}");
        Resize(new Vector3(1, height, 1));
    }

    void Resize(Vector3 size)
    {
        (Solid.size, Solid.center) = (size, Vector3.UnitY * size.Y / 2);
        looks.Transform.LocalScale = size;
    }
}
