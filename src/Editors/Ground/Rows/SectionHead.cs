namespace Kelto.Editors;

/// <summary>Heading of a section. A tap hides or shows the objects between this heading and the next one.</summary>
public sealed class SectionHead : Component
{
    [Authored("Icon")] public Transform icon = null!;

    protected override void OnCreated() => Get<Toggle>()!.Changed += Fold;

    void Fold(bool isOpen)
    {
        icon.LocalAngles = new Vector3(0, 0, isOpen ? 0 : 90);
        for (var next = Transform.SiblingIndex + 1; next < Transform.Parent!.Children.Count; next++)
        {
            var below = Transform.Parent.Children[next].Object;
            if (below.Get<SectionHead>() is not null) return;
            below.ActiveSelf = isOpen;
        }
    }
}
