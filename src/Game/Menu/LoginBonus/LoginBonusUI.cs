using Kelto.MainScene;

namespace Kelto;

/// <summary>The calendar of the gifts for coming back every day.</summary>
[Unbuilt]
public sealed class LoginBonusUI : UIView<TopMainUIControl>
{
    public Task SetInfo(Dictionary<int, LoginBonusPreset>? i_loginBonusDict, string i_totalCountStr, int i_daysCount, bool i_resetSpaTicket, byte i_spaTicketQuantity)
        => Task.CompletedTask;

    public void SetCloseUICallback(Action DoneAction) => DoneAction();
}
