namespace Kelto;

[Unbuilt]
public sealed class SystemUI : Component
{
    public static SystemUI? GetInstance() => null;
    public void OpenDialog1Button(string i_title, string i_content, Action? i_onConfirm = null) { }
    public void OpenDialog1Button(string i_title, string i_content, PublicButton.ButtonEntry? i_entry) { }
    public void OpenDialog2Button(string i_title, string i_content, Action? i_onConfirm = null, Action? i_onCancel = null) { }
    public void OpenDialogMini(string i_content, Action? i_onClick = null) { }
    public void HideBlackBackground() { }
    public void HideResourcesUI() { }
    public void OpenSpoilUI(List<Spoil> dropList, Action? callBackFunction, SpoilUI.SpoilGetType spoilGetType) { }
}
