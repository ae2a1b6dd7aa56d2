using Kelto.Networking;

namespace Kelto;

/// <summary>The screen that reveals rewards.</summary>
[Unbuilt]
public sealed class SpoilUIControl : UIControl
{
    public void SetBaseSortLayer(int i_sortLayer)
    {
    }

    public Task SetSpoilData(List<Spoil> dropList, SpoilUI.SpoilGetType spoilGetType) => Task.CompletedTask;

    public void SetSpoilDataOnlySabrel(Sabrel[] sbs, bool i_isWorkShop)
    {
    }

    public void PreLoadSpoilSBData(Action? doneAction) => doneAction?.Invoke();

    public void ShowSpoilUI(Action? callBackFunction) => callBackFunction?.Invoke();

    public void SetNeedCharacterAnimationBool(bool __isNeed)
    {
    }

    public override void EnableInteractable(bool enable)
    {
    }

    public override void EnableBlocksRaycasts(bool enable)
    {
    }
}
