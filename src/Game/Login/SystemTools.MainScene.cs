using static Kelto.AddressableTools;

namespace Kelto;

public static partial class SystemTools
{
    const string EntryErrorText = "旅途資料沒有載入完成，請確認網路連線後再試一次。";

    /// <summary>Loads everything that the main screen needs, and opens it after a login.</summary>
    /// <param name="i_checkJustEnteredUIState">Whether the main screen begins with the daily reward and the news.</param>
    public static void LoadMainSceneFirstTime(Action? i_done, bool i_checkJustEnteredUIState) => SystemUI.RunWithRetry(async () =>
    {
        var root = GameManager.GetInstance()!;
        List<string> labels = [.. GetCgNames(), "Necessary"];
        await DownloadLabelsAsync(labels, LoadUIType.Full);
        await LoadUI.Cover(async () =>
        {
            // Stop here without a message: the player has already seen an error message that leads back to the title.
            if (await User.ShopNetwork.GetShopPresetFromServer() is null) throw new OperationCanceledException();
            await Task.WhenAll(PresetBatches.LoadAtMainScene(), root.UISystem.InitSprite());
            root.InitIapController();
        });
        // The player has returned to the title during the load.
        if (!root.Exists()) throw new OperationCanceledException();
        ButtonFunctionTools.OpenMainScene(i_done, i_checkJustEnteredUIState, LoadUIType.Full);
    }, EntryErrorText).Forget();

    /// <summary>Returns the labels under which the pictures of the player's units can be downloaded.</summary>
    public static List<string> GetCgNames()
    {
        var pictures = User.SabrelNetwork.SabrelDict.Values.Select(unit => SabrelPreset.Instance.Find(unit.PresetID)?.cg ?? "");
        return [.. pictures.Where(picture => picture != "").Select(AddressableTools.LabelOf).Distinct()];
    }
}
