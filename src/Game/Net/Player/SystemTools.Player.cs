using Kelto.Networking;

namespace Kelto;

/// <summary>Helper functions for the player's data and for the screen.</summary>
public static partial class SystemTools
{
    const string DefaultPlayerName = "旅人";
    const string UnitsAreFull = "旅伴持有數量已達上限,無法繼續進行當前操作";
    const string AccessoriesAreFull = "飾品持有數量已達上限,無法繼續進行當前操作?";
    const string AccessoriesWouldNotFit = "飾品數量已達上限。\n 請拆解多餘飾品或擴充飾品庫。";

    static Sabrel? Secretary
        => UserNetwork.GetInstance() is { } user ? user.SabrelNetwork.SabrelDict.GetValueOrDefault(user.Player.SecretaryID) : null;

    /// <param name="i_fillEmpty">True to return a default name if the player has no name.</param>
    public static string GetPlayerName(bool i_fillEmpty)
    {
        // The content tools run without a player. They use the default name.
        var name = UserNetwork.GetInstance()?.Player.Name ?? DefaultPlayerName;
        return name == "" && i_fillEmpty ? DefaultPlayerName : name;
    }

    /// <summary>Changes the player's name. If the name is invalid, the player sees the reason, and neither callback runs.</summary>
    public static void ModifyPlayerName(string i_newName, Action<string>? i_onSuccess, Action? i_onFail)
    {
        if (i_newName == GetPlayerName(false)) i_onSuccess?.Invoke(i_newName);
        else VerifyName(i_newName, () => SendName(i_newName, i_onSuccess, i_onFail).Forget(), ShowMessage);
    }

    public static void VerifyName(string i_name, Action i_onSuccess, Action<string> i_onFail)
    {
        if (FindError(i_name) is { } error) i_onFail(Tools.GetSystemText(error));
        else i_onSuccess();
    }

    /// <summary>Returns the name of the unit on the main screen; empty if there is none.</summary>
    public static string GetSecretaryName() => SabrelPreset.Instance.Find(Secretary?.PresetID ?? 0)?.name ?? "";

    /// <summary>Returns the name of the portrait of the unit on the main screen; empty if there is none.</summary>
    public static string GetSecretaryCg() => SabrelPreset.Instance.Find(Secretary?.PresetID ?? 0)?.cg ?? "";

    /// <summary>Returns true and shows a message if the player has no space for another unit.</summary>
    public static bool IsSBArmorySlotFull() => ShowMessageIfFull(User.SabrelNetwork.IsSBArmorySlotFull, UnitsAreFull);

    /// <summary>Returns true and shows a message if the player has no space for another accessory.</summary>
    public static bool IsAccessorySlotFull() => ShowMessageIfFull(User.AccessoryNetwork.IsAccessorySlotFull, AccessoriesAreFull);

    /// <summary>Returns true and shows a message if the player has no space for this number of additional accessories.</summary>
    public static bool IsAccessorySlotFull2(int num)
        => ShowMessageIfFull(User.AccessoryNetwork.IsAccessorySlotFull2(num), AccessoriesWouldNotFit);

    static async Task SendName(string name, Action<string>? onSuccess, Action? onFail)
    {
        var reply = await LoadUI.Cover(() => User.PlayerNetwork.ModifyPlayerName(name));
        if (reply is { IsModify: true }) onSuccess?.Invoke(name);
        else onFail?.Invoke();
    }

    static bool ShowMessageIfFull(bool isFull, string text)
    {
        if (isFull) ShowMessage(text);
        return isFull;
    }

    static void ShowMessage(string text) => SystemUI.GetInstance()?.OpenDialog1Button(Tools.GetSystemText(SystemText.Message), text);
}
