/*
 * Writes each change straight into the user's option settings through the Bind handlers, and
 * copies the settings back to the controls in Refresh whenever the page is shown. Saving happens
 * later, when the close button of OptionUI runs. Both download buttons go through OfferDownload,
 * which starts nothing until the player confirms.
 */
namespace Kelto.MainScene;

/// <summary>Options page for the screen shake, the lock of new units, the text speed, and the download of all content.</summary>
public sealed class GameUI : OptionPage
{
    const string Question = """
        是否下載遊戲中所有的資源檔？
        資源檔容量需求大約<color=#ff0000>{0}</color>MB，共<color=#ff0000>{1}</color>個檔案。

        <color=#0000ff>建議在良好的WIFI網路場所進行下載。</color>
        """;

    [Authored] public Toggle ShakeEffectBtn = null!, AutoLockSBBtn = null!;
    [Authored] public ButtonsGroup TypeSpeedGroup = null!;
    [Authored] public Button ResourcesDownloadBtn = null!, VoiceDownloadBtn = null!;

    public override void Initialize(SceneObject? setRootUI, OptionUIControl? setUIControl)
    {
        base.Initialize(setRootUI, setUIControl);
        Bind(ShakeEffectBtn, static isOn => Options.IsShakeEffect = isOn);
        Bind(AutoLockSBBtn, static isOn => Options.IsAutoLockNewSB = isOn);
        Bind(TypeSpeedGroup, static index => Options.typeSpeedIndex = index);
        ResourcesDownloadBtn.Clicked = static () => OfferDownload("資源檔下載", "Necessary", "BattleResource", "TalkUIResource");
        VoiceDownloadBtn.Clicked = static () => OfferDownload("語音下載", "Voices");
    }

    protected override void Refresh()
    {
        ShakeEffectBtn.SetQuietly(Options.IsShakeEffect);
        AutoLockSBBtn.SetQuietly(Options.IsAutoLockNewSB);
        TypeSpeedGroup.Select(Options.typeSpeedIndex);
    }

    static void OfferDownload(string title, params string[] labels)
    {
        // As a double it keeps the division below fractional, so Math.Ceiling can round up:
        // 1,572,864 bytes are 1.5 and show as 2.
        const double Megabyte = 1 << 20;
        var (size, count) = (AddressableTools.GetDownloadSize(labels), Content.FilesToDownload(labels));
        // The file count decides whether there is anything to offer; the size only fills the
        // question.
        if (count == 0) SystemUI.GetInstance()?.OpenDialogMini("都已經下載好了。");
        else SystemUI.GetInstance()?.OpenDialog2Button(title, string.Format(Question, Math.Ceiling(size / Megabyte), count),
            () => AddressableTools.DownloadLabelsAsync([.. labels], AddressableTools.LoadUIType.Full).Forget());
    }
}
