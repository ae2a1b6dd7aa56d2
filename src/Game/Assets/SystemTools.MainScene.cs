using static Kelto.AddressableTools;

namespace Kelto;

public static partial class SystemTools
{
    const int LongestCgLabel = 10;

    /// <summary>Opens the main menus to a player who has just come in. What they need is fetched first.</summary>
    public static void LoadMainSceneFirstTime(Action? i_done, bool i_checkJustEnteredUIState) => GameManager.Run(LoadUI.Cover(async () =>
    {
        var root = GameManager.GetInstance()!;
        List<string> labels = [.. GetCgNames(), "Necessary"];
        var isComplete = GetDownloadSize(labels) == 0;
        await DownloadLabelsAsync(labels, LoadUIType.Full);
        if (await root.userNetwork.ShopNetwork.GetShopPresetFromServer() is null) return;
        await Task.WhenAll(PresetBatches.LoadAtMainScene(), root.UISystem.InitSprite());
        root.LoadMainScene(i_done, i_openMainUI: true, i_checkJustEnteredUIState, isComplete ? LoadUIType.Full : LoadUIType.Simple);
    }));

    /// <summary>By what the pictures of the player's units are downloaded.</summary>
    public static List<string> GetCgNames() =>
    [
        .. UserNetwork.GetInstance()!.SabrelNetwork.SabrelDict.Values
            .Select(static unit => SabrelPreset.Instance.Find(unit.PresetID)?.cg ?? "")
            .Where(static cg => cg != "")
            .Select(static cg => cg[..Math.Min(cg.Length, LongestCgLabel)])
            .Distinct(),
    ];
}
