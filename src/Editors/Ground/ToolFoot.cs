namespace Kelto.Editors;

/// <summary>The line at the foot of a tool: what the mouse and the keys do at the moment, and for a while what has just happened.</summary>
public sealed class ToolFoot : Component
{
    const double Seconds = 4;

    string usual = "";
    double until;

    [Authored] public Text text = null!;

    /// <summary>What works at the moment.</summary>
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
