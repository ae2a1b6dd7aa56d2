namespace RTE.CharacterEditor;

/// <summary>A block on which one can stand, put up by hand to see how an attack goes round it. Its place is the middle of its foot.</summary>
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

    /// <summary>Whether one only just finds room on it.</summary>
    public bool IsPerch
    {
        get => Object.Tag == Perch;
        set
        {
            Object.Tag = value ? Perch : Usual;
            (block.ActiveSelf, perch.ActiveSelf) = (!value, value);
        }
    }

    /// <param name="height">One metre or two.</param>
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
