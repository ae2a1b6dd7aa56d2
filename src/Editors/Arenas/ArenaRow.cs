namespace Kelto.Editors;

/// <summary>A row in the list of what stands in an arena: a thing, or a group of them, which folds.</summary>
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

    /// <summary>One for each group.</summary>
    [Authored] public Sprite[] signs = [];

    /// <summary>Null for a group.</summary>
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

    /// <summary>What has changed about it since.</summary>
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
