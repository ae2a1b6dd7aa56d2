namespace Kelto;

public sealed partial class SystemUI
{
    /// <summary>Opens a dialog in which the player can change the player name.</summary>
    public void OpenInputField_ModifyName(string i_title) => OpenInputField_ModifyName(i_title, SystemTools.GetPlayerName(false), null, null);

    /// <summary>Opens a dialog in which the player can change the player name.</summary>
    /// <param name="i_playerName">Initial text of the input field.</param>
    /// <param name="i_onCancel">Runs when the player cancels, and also when the server rejects the name.</param>
    public void OpenInputField_ModifyName(string i_title, string i_playerName, Action<string>? i_onConfirm, Action? i_onCancel)
        => OpenInputFieldUI(new InputRequest(i_title, 20, name => SystemTools.ModifyPlayerName(name, i_onConfirm, i_onCancel))
        {
            Tip = "請輸入玩家名稱",
            Text = i_playerName,
            Cancelled = i_onCancel,
        });
}
