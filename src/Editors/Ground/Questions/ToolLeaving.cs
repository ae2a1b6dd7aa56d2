namespace Kelto.Editors;

/// <summary>Dialog that asks whether to save, when the author leaves with unsaved changes. The Enter key saves.</summary>
public sealed class ToolLeaving : Inquiry<Leaving>
{
    [Authored] public Button save = null!;

    public Task<Leaving> Ask()
    {
        save.Clicked = OnEnter;
        return Wait("還沒儲存");
    }

    protected override void Accept() => Answer(Leaving.Discard);

    protected override void OnEnter() => Answer(Leaving.Save);
}
