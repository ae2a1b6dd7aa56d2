using Kelto.Networking;

namespace Kelto;

public sealed partial class SystemUI
{
    [Authored] public SpoilUIControl spoilUIControl = null!;

    Task reveals = Task.CompletedTask;

    /// <summary>Reveals rewards.</summary>
    public void OpenSpoilUI(List<Spoil> dropList, Action? callBackFunction, SpoilUI.SpoilGetType spoilGetType)
    {
        // Whether units are revealed was said of these rewards, and others may have their turn before.
        var hasUnits = spoilUIControl.spoilUIView.isNeedCharacterAnimation;
        SetNeedCharacterAnimationBool(false);
        Reveal(() =>
        {
            SetNeedCharacterAnimationBool(hasUnits);
            return spoilUIControl.SetSpoilData(dropList, spoilGetType);
        }, callBackFunction);
    }

    /// <summary>Reveals new units.</summary>
    public void OpenSpoilUIOnlySabrel(Sabrel[] sbs, bool i_isWorkshop, Action? callBackFunction) => Reveal(() =>
    {
        spoilUIControl.SetSpoilDataOnlySabrel(sbs, i_isWorkshop);
        return Task.CompletedTask;
    }, callBackFunction);

    /// <summary>Fetches what the reveal of new units will show.</summary>
    public Task PreLoadSpoilSBData(Sabrel[] sbs, bool i_isWorkshop)
    {
        spoilUIControl.SetSpoilDataOnlySabrel(sbs, i_isWorkshop);
        return spoilUIControl.PreLoadSpoilSBData();
    }

    public Task PreLoadSpoilSBData(Sabrel sb, bool i_isWorkshop) => PreLoadSpoilSBData([sb], i_isWorkshop);

    public void ShowSpoilUI(Action? doneAction) => spoilUIControl.ShowSpoilUI(doneAction);

    public void SetNeedCharacterAnimationBool(bool __isNeed) => spoilUIControl.SetNeedCharacterAnimationBool(__isNeed);

    /// <summary>What comes in while something else is revealed waits for its turn.</summary>
    void Reveal(Func<Task> prepare, Action? closed)
    {
        reveals = Follow(reveals);
        reveals.Forget();

        async Task Follow(Task earlier)
        {
            await earlier.ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing | ConfigureAwaitOptions.ContinueOnCapturedContext);
            await prepare();
            var seen = new TaskCompletionSource();
            ShowSpoilUI(seen.SetResult + closed);
            await seen.Task;
        }
    }
}
