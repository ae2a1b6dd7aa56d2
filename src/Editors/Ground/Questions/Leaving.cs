namespace Kelto.Editors;

/// <summary>What happens to unsaved changes when the author leaves. <c>Stay</c> is also the answer if the author presses Escape.</summary>
public enum Leaving
{
    Stay, Save, Discard,
}
