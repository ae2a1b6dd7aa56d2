using Kelto.Networking;

namespace Kelto;

/// <summary>What the game as a whole knows of its player, and of the screen before her.</summary>
public static partial class SystemTools
{
    const string DefaultPlayerName = "旅人";
    const string UnitsAreFull = "旅伴持有數量已達上限,無法繼續進行當前操作";
    const string AccessoriesAreFull = "飾品持有數量已達上限,無法繼續進行當前操作?";
    const string AccessoriesWouldNotFit = "飾品數量已達上限。\n 請拆解多餘飾品或擴充飾品庫。";

    static Sabrel? Secretary
        => UserNetwork.GetInstance() is { } user ? user.SabrelNetwork.SabrelDict.GetValueOrDefault(user.Player.SecretaryID) : null;

    /// <param name="i_fillEmpty">Whether somebody without a name gets a usual one.</param>
    public static string GetPlayerName(bool i_fillEmpty)
    {
        // In a tool there is nobody to ask.
        var name = UserNetwork.GetInstance()?.Player.Name ?? DefaultPlayerName;
        return name == "" && i_fillEmpty ? DefaultPlayerName : name;
    }

    /// <summary>Gives the player another name. One that is refused right away is only explained to her.</summary>
    public static void ModifyPlayerName(string i_newName, Action<string>? i_onSuccess, Action? i_onFail)
    {
        if (i_newName == GetPlayerName(false)) i_onSuccess?.Invoke(i_newName);
        else VerifyName(i_newName, () => SendName(i_newName, i_onSuccess, i_onFail).Forget(), ShowMessage);
    }

    public static void VerifyName(string i_name, Action i_onSuccess, Action<string> i_onFail)
    {
        if (FindError(i_name) is { } fault) i_onFail(Tools.GetSystemText(fault));
        else i_onSuccess();
    }

    /// <summary>The unit on the main screen.</summary>
    public static string GetSecretaryName() => SabrelPreset.Instance.Find(Secretary?.PresetID ?? 0)?.name ?? "";

    /// <summary>The key of the record that says how she is pictured.</summary>
    public static string GetSecretaryCg() => SabrelPreset.Instance.Find(Secretary?.PresetID ?? 0)?.cg ?? "";

    /// <summary>Says so, too, if there is no room for another unit.</summary>
    public static bool IsSBArmorySlotFull() => Explain(User.SabrelNetwork.IsSBArmorySlotFull, UnitsAreFull);

    /// <summary>Says so, too, if there is no room for another accessory.</summary>
    public static bool IsAccessorySlotFull() => Explain(User.AccessoryNetwork.IsAccessorySlotFull, AccessoriesAreFull);

    /// <summary>Says so, too, if so many more accessories do not fit.</summary>
    public static bool IsAccessorySlotFull2(int num)
        => Explain(User.AccessoryNetwork.IsAccessorySlotFull2(num), AccessoriesWouldNotFit);

    static async Task SendName(string name, Action<string>? onSuccess, Action? onFail)
    {
        var reply = await LoadUI.Cover(() => User.PlayerNetwork.ModifyPlayerName(name));
        if (reply is { IsModify: true }) onSuccess?.Invoke(name);
        else onFail?.Invoke();
    }

    static bool Explain(bool isFull, string text)
    {
        if (isFull) ShowMessage(text);
        return isFull;
    }

    static void ShowMessage(string text) => SystemUI.GetInstance()?.OpenDialog1Button(Tools.GetSystemText(SystemText.Message), text);
}
