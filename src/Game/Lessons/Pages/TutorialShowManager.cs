using Kelto.BattleScene;
using static Kelto.AddressableTools;

namespace Kelto;

/// <summary>Shows tutorial pages one after another. Until they end, the player cannot use the rest of the screen.</summary>
public sealed class TutorialShowManager : MonoInstance<TutorialShowManager>
{
    const float ShadeSeconds = 0.3f;

    [Authored] public TutorialSlideShowUIControl m_SlideShowUIControl = null!;
    [Authored] public TutorialTalkShowUIControl m_TalkShowUIControl = null!;
    [Authored] public TutorialTipShowUIControl m_TipShowUIControl = null!;
    [Authored] public SceneObject RaycastBlock = null!;

    /// <summary>Called when the player has closed the last of the current tutorial pages; null if no pages are open.</summary>
    Action? m_onClose;
    bool m_hasInit;
    float darkness;

    Image Shade => field ??= RaycastBlock.Get<Image>()!;

    /// <summary>True while tutorial pages block the rest of the screen. A tip does not block it.</summary>
    public bool m_isOn => m_onClose is not null;

    /// <summary>True while a tip tells the player what to do next. A tip that fades out no longer counts.</summary>
    public bool IsTipShowUIOn => m_TipShowUIControl.Object.ActiveInHierarchy && m_TipShowUIControl.IsVisible();

    /// <summary>Screen area of the tip, in pixels; null if no tip is visible.</summary>
    public Rect? Banner => IsTipShowUIOn ? m_TipShowUIControl.m_tipShowUIView.Banner : null;

    public void Init()
    {
        if (m_hasInit) return;
        m_hasInit = true;
        darkness = Shade.Alpha;
        m_SlideShowUIControl.Initialize(null, null);
        m_TalkShowUIControl.Initialize(null, null);
        m_TipShowUIControl.Initialize(null, null);
    }

    /// <summary>Closes the current pages, then shows a page and all pages that follow it. A tip ends the sequence and stays visible.</summary>
    /// <param name="i_done">Called once, when the sequence ends.</param>
    public void OpenTutorialImageShow(TutorialPresetType i_presetType, Action? i_done = null) => Show((int)i_presetType, i_done).Forget();

    /// <summary>Fades out the visible page. The next pages of the same sequence still appear.</summary>
    public void HideAll(Action? i_done)
    {
        m_SlideShowUIControl.HideUI(null);
        m_TalkShowUIControl.HideUI(null);
        m_TipShowUIControl.HideUI(null);
        i_done?.Invoke();
    }

    /// <summary>Blocks all taps and waits, so that the player can look at the screen. Taps stay blocked until the next tutorial pages have ended.</summary>
    /// <param name="seconds">Time to wait, in seconds.</param>
    public async Task BlockInputAndWait(float seconds)
    {
        Block(0);
        await MainThread.Delay(seconds);
    }

    public void HiswTipShowUIImmadiate() => m_TipShowUIControl.HideImmediate();

    /// <summary>Shows the hidden tip again.</summary>
    public void RestoreTipShowUI() => m_TipShowUIControl.ShowUI(null);

    /// <summary>Shows the hidden tip again, without a fade.</summary>
    public void RestoreTipShowUIImmadiate() => m_TipShowUIControl.ShowImmediate();

    async Task Show(int page, Action? done)
    {
        CloseShow();
        m_SlideShowUIControl.HideImmediate();
        m_TalkShowUIControl.HideImmediate();
        m_TipShowUIControl.HideImmediate();
        SetAllowManualCameraControl(false);
        var close = m_onClose = () =>
        {
            SetAllowManualCameraControl(true);
            done?.Invoke();
        };
        Block(darkness);
        try
        {
            await DownloadLabelsAsync([.. GetPageSequence(page).Where(static row => GetForm(row) == TutorialImageShowForm.SlideShow).Select(GetDownloadLabel)], LoadUIType.Simple);
            var rows = new Queue<TutorialInfoPreset>(GetPageSequence(page).Where(static row => row.Contents.Length > 0));
            while (m_onClose == close && rows.TryDequeue(out var row))
            {
                var form = GetForm(row);
                if (form == TutorialImageShowForm.TipShow)
                {
                    m_TipShowUIControl.OpenTipShowUI(row.Contents);
                    break;
                }
                if (form == TutorialImageShowForm.SlideShow)
                {
                    await m_SlideShowUIControl.OpenTutorialSlide(row);
                    continue;
                }
                // Join consecutive pages of the narrator, so that the narrator stays visible between them.
                List<string> lines = [.. row.Contents];
                while (rows.TryPeek(out var next) && GetForm(next) == form) lines.AddRange(rows.Dequeue().Contents);
                await m_TalkShowUIControl.OpenTalkShowUI([.. lines]);
            }
        }
        finally
        {
            if (m_onClose == close) CloseShow();
        }
    }

    void CloseShow()
    {
        var close = m_onClose;
        m_onClose = null;
        RaycastBlock.ActiveSelf = false;
        close?.Invoke();
    }

    /// <summary>Blocks all taps and darkens the screen.</summary>
    /// <param name="darkness">Opacity of the black cover, from 0 to 1.</param>
    void Block(float darkness)
    {
        if (!RaycastBlock.ActiveSelf) Shade.Alpha = 0;
        RaycastBlock.ActiveSelf = true;
        Shade.FadeTo(darkness, ShadeSeconds);
    }

    static void SetAllowManualCameraControl(bool i_allow) => Core.GetSystem<BattleCameraSystem>()?.AllowManualCameraControl_Tutorial = i_allow;

    static IEnumerable<TutorialInfoPreset> GetPageSequence(int page)
    {
        for (; TutorialInfoPreset.Instance.Find(page) is { } row; page = row.Next) yield return row;
    }

    static TutorialImageShowForm GetForm(TutorialInfoPreset row) => TutorialInfoPreset.Instance.GetForm(row.ID);

    static string GetDownloadLabel(TutorialInfoPreset row) => $"TutorialSlideShow_{(TutorialPresetType)row.ID}";
}
