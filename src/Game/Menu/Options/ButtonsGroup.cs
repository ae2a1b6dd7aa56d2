namespace Kelto.MainScene;

/// <summary>A row of toggles of which one is selected. <see cref="SelectionChanged"/> receives the index of the toggle that the player selects.</summary>
public sealed class ButtonsGroup : Component
{
    public Action<int>? SelectionChanged;

    public List<Toggle> Buttons => field ??= [.. Object.GetAllBelow<Toggle>()];

    public void Select(int index)
    {
        for (var i = 0; i < Buttons.Count; i++) Buttons[i].SetQuietly(i == index);
    }

    protected override void OnCreated()
    {
        for (var i = 0; i < Buttons.Count; i++)
        {
            var index = i;
            Buttons[i].Changed = isOn =>
            {
                if (isOn) SelectionChanged?.Invoke(index);
            };
        }
    }
}
