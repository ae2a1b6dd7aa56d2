using Kelto.Networking;

namespace Kelto;

/// <summary>The screen that reveals rewards and new units.</summary>
public sealed class SpoilUIControl : UIControl<SpoilUI>, ISystemPanel
{
    [Authored] public SpoilUI spoilUIView = null!;

    protected override SpoilUI View => spoilUIView;

    void ISystemPanel.Initialize() => Initialize(null, null);

    /// <summary>Fetches what the rewards look like. Then they can be shown.</summary>
    public Task SetSpoilData(List<Spoil> dropList, SpoilUI.SpoilGetType spoilGetType) => spoilUIView.SetSpoilData(dropList, spoilGetType);

    public void SetSpoilDataOnlySabrel(Sabrel[]? sbs, bool i_isWorkShop) => spoilUIView.SetSpoilDataOnlySabrel(sbs, i_isWorkShop);

    /// <summary>Fetches what the reveal of the units will show.</summary>
    public Task PreLoadSpoilSBData() => spoilUIView.PreLoadSBData();

    /// <param name="callBackFunction">Runs when the player has seen everything; at once where there is nothing to see.</param>
    public void ShowSpoilUI(Action? callBackFunction) => spoilUIView.ShowSpoilUI(callBackFunction);

    /// <summary>Whether the units among the next rewards are revealed, too.</summary>
    public void SetNeedCharacterAnimationBool(bool __isNeed) => spoilUIView.isNeedCharacterAnimation = __isNeed;
}
