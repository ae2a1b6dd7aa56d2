using Kelto.Networking;

namespace Kelto.MainScene;

/// <summary>A story in a list.</summary>
public sealed class PlotInfo : InfoBase<Plot>
{
    [Authored] public Sprite defaultSprite = null!, selectedSprite = null!;

    public override void SetName(int id) => m_name.Value = PlotPreset.Instance.Find(id)?.plotName ?? "";

    public override void OnSelected(Action? completed) => Show(selectedSprite, completed);

    public override void OnDefault(Action? completed) => Show(defaultSprite, completed);

    void Show(Sprite plate, Action? completed)
    {
        m_image!.Sprite = plate;
        completed?.Invoke();
    }
}
