namespace Kelto.Editors;

/// <summary>Status line of a tool. It explains the mouse buttons and keys that work now. A message replaces this text for 4 seconds.</summary>
public sealed class ToolFoot : Component
{
    const double Seconds = 4;

    string usual = "";
    double until;

    [Authored] public Text text = null!;

    /// <summary>Text that is displayed when there is no message.</summary>
    [Authored(IsInnerText = true)] public string Usual { get => usual; set => (usual, until) = (value, 0); }

    public void Say(string news)
    {
        text.Value = news;
        until = Clock.UnscaledTime + Seconds;
    }

    protected override void OnUpdate()
    {
        if (Clock.UnscaledTime >= until) text.Value = RTE.RunTimeEditor.IsReleased ? "這份遊戲沒有原始檔，工具只能看看，什麼都不會改。要修改，請從專案資料夾執行 ./play。" : usual;
    }
}
