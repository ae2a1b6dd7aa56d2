namespace Kelto;

/// <summary>Shows the page of the selected tab. In the template, each tab must have the attribute <c>changed="ShowPage"</c>.</summary>
public sealed class TabPages : Component
{
    [Authored] public List<Toggle> tab = [];
    [Authored] public List<SceneObject> page = [];

    public void ShowPage()
    {
        foreach (var (content, choice) in page.Zip(tab)) content.ActiveSelf = choice.IsOn;
    }

    protected override void OnStarted() => tab[0].IsOn = true;
}
