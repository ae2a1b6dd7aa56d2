namespace Kelto.Editors;

/// <summary>Row in the list of an arena's objects. It shows an object, or the heading of a group that the author can open and close.</summary>
public sealed class ArenaRow : Component
{
    const float Indent = 66, GroupIndent = 42;

    SceneObject[] shown = [];

    [Authored] public Toggle toggle = null!;
    [Authored] public Image fold = null!;
    [Authored] public Image sign = null!;
    [Authored] public Text title = null!;
    [Authored] public Text note = null!;
    [Authored] public Toggle eye = null!;
    [Authored] public Image hidden = null!;

    /// <summary>Icons for the groups of objects, in the order of <see cref="ArenaPart"/>.</summary>
    [Authored] public Sprite[] signs = [];

    /// <summary>The object that the row shows; null for the heading of a group.</summary>
    public ArenaThing? Thing { get; private set; }

    public void ShowGroup(string name, ArenaThing[] things, bool isOpen, Action tapped)
    {
        Show(name, GroupIndent, [.. things.Select(static thing => thing.Object)], tapped);
        (Thing, fold.Enabled, sign.Enabled, title.IsBold, note.Value) = (null, true, false, true, $"{things.Length}");
        fold.Transform.LocalAngles = new Vector3(0, 0, isOpen ? 0 : 90);
    }

    public void ShowThing(ArenaThing thing, int group, Action tapped)
    {
        Show(thing.Title, Indent, [thing.Object], tapped);
        (Thing, fold.Enabled, sign.Enabled, title.IsBold, sign.Sprite) = (thing, false, true, false, signs[group]);
    }

    /// <summary>Updates the row: whether it is selected, and whether its objects are visible in the scene.</summary>
    /// <param name="chosen">The selected object; null if none is selected.</param>
    /// <param name="about">Note beside the title of an object, such as the height of a rock; empty for none.</param>
    public void Refresh(ArenaThing? chosen, string about)
    {
        toggle.SetQuietly(Thing is not null && Thing == chosen);
        if (Thing is not null) note.Value = about;
        eye.SetQuietly(Array.Exists(shown, static one => one.ActiveSelf));
        hidden.Enabled = !eye.IsOn;
    }

    void Show(string name, float indent, SceneObject[] objects, Action tapped)
    {
        (title.Value, title.Rect.InsetMin, shown) = (name, new Vector2(indent, 0), objects);
        toggle.Changed = _ => tapped();
        eye.Changed = isOn =>
        {
            foreach (var one in shown) one.ActiveSelf = isOn;
        };
    }
}
