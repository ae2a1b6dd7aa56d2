using Kelto.Networking;

namespace Kelto;

/// <summary>Controls the screen that presents rewards and new units.</summary>
public sealed class SpoilUIControl : UIControl<SpoilUI>, ISystemPanel
{
    [Authored] public SpoilUI spoilUIView = null!;

    protected override SpoilUI View => spoilUIView;

    void ISystemPanel.Initialize() => Initialize(null, null);

    /// <summary>Loads the names and icons of the rewards. Afterwards, <see cref="ShowSpoilUI"/> can show them.</summary>
    public Task SetSpoilData(List<Spoil> dropList, SpoilUI.SpoilGetType spoilGetType) => spoilUIView.SetSpoilData(dropList, spoilGetType);

    public void SetSpoilDataOnlySabrel(Sabrel[]? sbs, bool i_isWorkShop) => spoilUIView.SetSpoilDataOnlySabrel(sbs, i_isWorkShop);

    /// <summary>Loads the assets for the presentation of new units.</summary>
    public Task PreLoadSpoilSBData() => spoilUIView.PreLoadSBData();

    /// <param name="callBackFunction">Runs after the player has seen everything, or at once if there is nothing to show.</param>
    public void ShowSpoilUI(Action? callBackFunction) => spoilUIView.ShowSpoilUI(callBackFunction);

    /// <summary>Sets whether the units among the next rewards are introduced with an animation of their own.</summary>
    public void SetNeedCharacterAnimationBool(bool __isNeed) => spoilUIView.isNeedCharacterAnimation = __isNeed;
}
