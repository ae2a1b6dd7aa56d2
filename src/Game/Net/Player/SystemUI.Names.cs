namespace Kelto;

public sealed partial class SystemUI
{
    /// <summary>Opens a dialog in which the player can change the player name.</summary>
    public void OpenInputField_ModifyName(string i_title) => OpenInputField_ModifyName(i_title, SystemTools.GetPlayerName(false), null, null);

    /// <inheritdoc cref="OpenInputField_ModifyName(string)"/>
    /// <param name="i_onCancel">Also runs when the server does not take the name.</param>
    public void OpenInputField_ModifyName(string i_title, string i_playerName, Action<string>? i_onConfirm, Action? i_onCancel)
        => OpenInputFieldUI(new InputRequest(i_title, 20, name => SystemTools.ModifyPlayerName(name, i_onConfirm, i_onCancel))
        {
            Tip = "請輸入玩家名稱",
            Text = i_playerName,
            Cancelled = i_onCancel,
        });
}
