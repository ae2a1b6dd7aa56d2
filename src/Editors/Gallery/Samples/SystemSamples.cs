/*
 * Offers one method for each shared dialog or loading screen, filled with sample texts. At the
 * start it loads the tables of system texts, loading texts and banned words behind a cover. Some
 * samples lead on to another: the question passes OpenRemark as its callback, and the input dialog
 * hands its result to the reminder.
 */
using static Kelto.AddressableTools;
using static Kelto.PublicButton;

namespace Kelto.Editors;

/// <summary>Opens an example of each dialog and loading screen that all screens of the game share.</summary>
public sealed class SystemSamples : Component
{
    const double LongWait = 8;

    public void OpenNotice() => Dialogs.OpenDialog1Button("渡口公告", "今晚霧大，末班渡船提早一刻開。");

    public void OpenQuestion() => Dialogs.OpenDialog2Button("提醒", "離開之後，營火會替你留著。\n要現在出發嗎？", OpenRemark);

    public void OpenChoice() => Dialogs.OpenDialog3Button("岔路", "三條路都通往霧嶺，只有一條經過飯館。",
        Next("走飯館"), Other("走山腰"), new ButtonEntry { text = "走水路", buttonState = ButtonState.Disable });

    public void OpenMini() => Dialogs.OpenDialogMini("信已經寄出。回信大概要等三天，看風向。");

    public void OpenRemark() => Dialogs.OpenSystemRemindUI("燈已點上，路在前面。");

    public void OpenInput() => Dialogs.OpenInputFieldUI(new InputRequest("替隊伍取名", 16, Dialogs.OpenSystemRemindUI)
    {
        Tip = "至多八個字，不能留白。",
        Label = "隊名",
        Text = "霧燈",
    });

    /// <summary>
    /// Keeps the cover for half of LongWait, 4 seconds.
    /// </summary>
    public void Wait() => LoadUI.Cover(static () => MainThread.Delay(LongWait / 2)).Forget();

    public void Load() => LoadUI.Cover(static async () =>
    {
        // Ten passes of 0.8 seconds make up the 8 seconds. The bar goes from 0 to about 0.9,
        // because the loop ends before a share of 1 is shown.
        for (var share = 0f; share < 1; share += 0.1f)
        {
            LoadUI.GetInstance()!.loadingPanel_FullScreen.SetSliderValue(share);
            await MainThread.Delay(LongWait / 10);
        }
    }, LoadUIType.Full).Forget();

    protected override void OnStarted()
        => LoadUI.Cover(static () => Task.WhenAll(SystemTextPreset.Instance.InitializeAsync(), LoadTextPreset.Instance.InitializeAsync(), BannedWordsPreset.Instance.InitializeAsync())).Forget();
}
