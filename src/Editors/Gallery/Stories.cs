/*
 * Loads the plots from the catalog at the start and lists them by number; a click on a row runs
 * Tell, which first awaits the load task kept in a field.
 */
namespace Kelto.Editors;

/// <summary>Lists all stories and plays the selected one, so that authors can check it.</summary>
public sealed class Stories : Component, IListSource
{
    PlotAssetMenu[] plots = [];
    Task loading = Task.CompletedTask;

    [Authored] public RecycledList list = null!;

    public IEnumerable<string> Numbers => plots.Select(static plot => $"{plot.plotNumber}");

    public async Task Tell(int number)
    {
        await loading;
        await TalkSingletonManager.Instance!.PlayPlot(number, static () => { }, bPlayOriBGM: false);
    }

    int IListSource.GetItemCount() => plots.Length;

    void IListSource.SetCell(SceneObject cell, int index)
    {
        var plot = plots[index];
        cell.GetBelow<Text>()!.Value = $"{plot.plotNumber} {TalkContentPreset.Instance.Find(plot.plotTitleID)?.Content}";
        // Assignment replaces the handler, so a cell that is filled again for another index plays
        // only its new plot.
        cell.Get<Button>()!.Clicked = () => Tell(plot.plotNumber).Forget();
    }

    protected override void OnStarted() => (loading = Load()).Forget();

    async Task Load()
    {
        await Task.WhenAll(TalkContentPreset.Instance.InitializeAsync(), SabrelPreset.Instance.InitializeAsync());
        var keys = Content.Catalog.Entries.Where(static entry => entry.Key.StartsWith("TalkPlot_", StringComparison.Ordinal)).Select(static entry => entry.Key);
        var found = await Task.WhenAll(keys.Select(Assets.Load<PlotAssetMenu>));
        // OfType leaves out assets that loaded as null. The list gets its count and cells from
        // this array, so it must be set before Reload.
        plots = [.. found.OfType<PlotAssetMenu>().OrderBy(static plot => plot.plotNumber)];
        list.Source = this;
        list.Reload();
    }
}
