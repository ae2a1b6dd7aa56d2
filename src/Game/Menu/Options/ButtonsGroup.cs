namespace Kelto.MainScene;

/// <summary>A choice that stays. It is told and set by its place in the row.</summary>
public sealed class ButtonsGroup : Component
{
    public Action<int>? Chosen;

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
                if (isOn) Chosen?.Invoke(index);
            };
        }
    }
}
