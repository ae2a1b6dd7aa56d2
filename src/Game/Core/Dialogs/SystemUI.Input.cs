namespace Kelto;

public sealed partial class SystemUI
{
    /// <inheritdoc cref="InputFieldUI.Open"/>
    public void OpenInputFieldUI(string title, string tip, string i_inputLabel, string defaultInput, int i_textCountLimit,
        Action<string>? okBtnEvent, Action? cancelBtnEvent, bool enableCancelButton, bool enableStringCheck, bool i_emptyCheck)
        => OpenInputFieldUI(title, tip, i_inputLabel, defaultInput, i_textCountLimit, "", "", okBtnEvent, cancelBtnEvent, enableCancelButton, enableStringCheck, i_emptyCheck);

    /// <inheritdoc cref="InputFieldUI.Open"/>
    public void OpenInputFieldUI(string title, string tip, string i_inputLabel, string defaultInput, int i_textCountLimit, string i_okBtnText, string i_cancelBtnText,
        Action<string>? okBtnEvent, Action? cancelBtnEvent, bool enableCancelButton, bool enableStringCheck, bool i_emptyCheck)
        => inputFieldUI.Open(title, tip, i_inputLabel, defaultInput, i_textCountLimit, i_okBtnText, i_cancelBtnText,
            okBtnEvent, cancelBtnEvent, enableCancelButton, enableStringCheck, i_emptyCheck);
}
