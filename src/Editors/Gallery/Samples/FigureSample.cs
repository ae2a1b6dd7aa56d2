namespace Kelto.Editors;

/// <summary>Shows a character or an object in a <see cref="FigureView"/>, as a screen of the game does.</summary>
public sealed class FigureSample : Component
{
    [Authored] public string person = "", thing = "", movement = "";
    [Authored] public bool isHome;

    protected override void OnStarted() => Fill(Get<FigureView>()!).Forget();

    async Task Fill(FigureView view)
    {
        if (thing != "") await view.ShowObject(thing);
        else if (await view.Show(person, isHome) && movement != "") view.Model!.PlayAnimation(movement);
    }
}
