namespace Kelto;

/// <summary>Lists how many rise stones of each kind the player owns. They are materials for reforming units.</summary>
public sealed class RiseStoneUIDialog : Component
{
    [Authored] public Text[] contentText = [];
    [Authored] public PublicButton button = null!;

    public void Open(string[] i_content, Action? i_entry)
    {
        foreach (var (text, content) in contentText.Zip(i_content)) text.Value = content;
        button.SetBtnListener(Close + i_entry);
        Open();
    }

    public void Open() => Object.ActiveSelf = true;

    public void Close() => Object.ActiveSelf = false;
}
