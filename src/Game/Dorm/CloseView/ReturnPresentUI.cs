/*
 * Fills the return gift dialog with a title, a text and one row for each item. Initialize must run
 * before SetupUI, because it creates the row list that SetupUI clears and refills. Both buttons
 * close the dialog through the same handler.
 */
namespace Kelto.DormScene;

/// <summary>Shows the content of a return gift.</summary>
public sealed class ReturnPresentUI : UIView<ReturnPresentUIControl>
{
    [Authored] public Text titleText = null!, contentText = null!;
    [Authored] public PublicButton confirmButton = null!;
    [Authored] public Button closeButton = null!;

    /// <summary>Template of an item, with its name.</summary>
    [Authored] public IconUI uiInfoPrefab = null!;

    readonly LatestLoad pictures = new();
    Rows<IconUI>? itemUIList;

    public override void Initialize(SceneObject? setRootUI, ReturnPresentUIControl? setUIControl)
    {
        base.Initialize(setRootUI, setUIControl);
        itemUIList = new(uiInfoPrefab);
        closeButton.Clicked = OnConfirmBtnClick;
        confirmButton.SetBtnListener(OnConfirmBtnClick);
    }

    public Task SetupUI(ReturnPresentUIEventArgs present)
    {
        (titleText.Value, contentText.Value) = (present.titleTxt, present.contentTxt);
        // Remove the old rows before the load starts, so that the items of the previous gift don't
        // stay visible under the new title.
        itemUIList!.Clear();
        return pictures.Run(PresetTools.GetCollectedInfoList(present.presentData), infos =>
        {
            // Zip pairs by position and stops at the shorter list, so the infos must have the same
            // order as presentData.
            foreach (var (info, spoil) in infos.Zip(present.presentData))
            {
                var icon = itemUIList.Add();
                icon.Show(info, spoil.quantity);
                icon.Object.Child("Name")!.Get<Text>()!.Value = info.name;
            }
            uiInfoPrefab.GetAbove<ScrollView>()!.Position = Vector2.Zero;
        });
    }

    void OnConfirmBtnClick() => Rooms.ClosePopOutUI(uiControl, null);
}
