using Kelto.Networking;

namespace Kelto;

public sealed partial class SystemUI
{
    [Authored] public SpoilUIControl spoilUIControl = null!;

    Task presentations = Task.CompletedTask;

    /// <summary>Shows the details of a reward. <c>Menu/Storage</c> implements this method.</summary>
    public partial void ShowInfoBox(IconInfo reward, int quantity);

    /// <summary>Presents rewards to the player.</summary>
    public void OpenSpoilUI(List<Spoil> dropList, Action? callBackFunction, SpoilUI.SpoilGetType spoilGetType)
    {
        // Read this setting now, because it belongs to these rewards. It can change while earlier rewards are still being presented.
        var hasUnits = spoilUIControl.spoilUIView.isNeedCharacterAnimation;
        SetNeedCharacterAnimationBool(false);
        QueuePresentation(() =>
        {
            SetNeedCharacterAnimationBool(hasUnits);
            return spoilUIControl.SetSpoilData(dropList, spoilGetType);
        }, callBackFunction);
    }

    /// <summary>Presents new units to the player.</summary>
    public void OpenSpoilUIOnlySabrel(Sabrel[] sbs, bool i_isWorkshop, Action? callBackFunction) => QueuePresentation(() =>
    {
        spoilUIControl.SetSpoilDataOnlySabrel(sbs, i_isWorkshop);
        return Task.CompletedTask;
    }, callBackFunction);

    /// <summary>Loads the pictures for the presentation of new units.</summary>
    public Task PreLoadSpoilSBData(Sabrel[] sbs, bool i_isWorkshop)
    {
        spoilUIControl.SetSpoilDataOnlySabrel(sbs, i_isWorkshop);
        return spoilUIControl.PreLoadSpoilSBData();
    }

    public Task PreLoadSpoilSBData(Sabrel sb, bool i_isWorkshop) => PreLoadSpoilSBData([sb], i_isWorkshop);

    public void ShowSpoilUI(Action? doneAction) => spoilUIControl.ShowSpoilUI(doneAction);

    public void SetNeedCharacterAnimationBool(bool __isNeed) => spoilUIControl.SetNeedCharacterAnimationBool(__isNeed);

    /// <summary>Presents rewards or units after all earlier presentations have ended.</summary>
    void QueuePresentation(Func<Task> prepare, Action? closed)
    {
        presentations = Follow(presentations);
        presentations.Forget();

        async Task Follow(Task earlier)
        {
            await earlier.ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing | ConfigureAwaitOptions.ContinueOnCapturedContext);
            await prepare();
            var completion = new TaskCompletionSource();
            ShowSpoilUI(completion.SetResult + closed);
            await completion.Task;
        }
    }
}
