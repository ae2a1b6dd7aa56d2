namespace Kelto.Editors;

/// <summary>Shows everyone as battles and rooms build them, a page for each look.</summary>
public sealed class Figures : Component
{
    [Authored] public List<Toggle> tab = [];
    [Authored] public List<Lineup> page = [];

    public void ShowPage()
    {
        for (var i = 0; i < page.Count; i++) page[i].Object.ActiveSelf = tab[i].IsOn;
    }

    protected override void OnStarted() => tab[0].IsOn = true;
}
