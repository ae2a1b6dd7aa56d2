using Kelto.BattleScene;
using static Kelto.AddressableTools;

namespace Kelto;

/// <summary>Shows the pages of the lessons, one after the other. Meanwhile the player can touch nothing else.</summary>
public sealed class TutorialShowManager : MonoInstance<TutorialShowManager>
{
    const float ShadeSeconds = 0.3f;

    [Authored] public TutorialSlideShowUIControl m_SlideShowUIControl = null!;
    [Authored] public TutorialTalkShowUIControl m_TalkShowUIControl = null!;
    [Authored] public TutorialTipShowUIControl m_TipShowUIControl = null!;
    [Authored] public SceneObject RaycastBlock = null!;

    /// <summary>Ends the pages that are shown now.</summary>
    Action? m_onClose;
    bool m_hasInit;
    float shade;

    Image Shade => field ??= RaycastBlock.Get<Image>()!;

    /// <summary>The player is to do nothing else.</summary>
    public bool m_isOn => m_onClose is not null;

    /// <summary>A tip tells what to do next. One that fades has been followed.</summary>
    public bool IsTipShowUIOn => m_TipShowUIControl.Object.ActiveInHierarchy && m_TipShowUIControl.IsVisible();

    /// <summary>What a tip takes of the screen.</summary>
    public Rect? Banner => IsTipShowUIOn ? m_TipShowUIControl.m_tipShowUIView.Banner : null;

    public void Init()
    {
        if (m_hasInit) return;
        m_hasInit = true;
        shade = Shade.Alpha;
        m_SlideShowUIControl.Initialize(null, null);
        m_TalkShowUIControl.Initialize(null, null);
        m_TipShowUIControl.Initialize(null, null);
    }

    /// <summary>Shows a page and all that follow it, in place of others. A tip ends them and stays.</summary>
    /// <param name="i_done">Runs once, when the player has seen them.</param>
    public void OpenTutorialImageShow(TutorialPresetType i_presetType, Action? i_done = null) => Show((int)i_presetType, i_done).Forget();

    /// <summary>Lets all pages fade. Those that would follow still come.</summary>
    public void HideAll(Action? i_done)
    {
        m_SlideShowUIControl.HideUI(null);
        m_TalkShowUIControl.HideUI(null);
        m_TipShowUIControl.HideUI(null);
        i_done?.Invoke();
    }

    /// <summary>The player looks at a place before anybody speaks to her.</summary>
    public async Task LetLook(float seconds)
    {
        Block(0);
        await MainThread.Delay(seconds);
    }

    public void HiswTipShowUIImmadiate() => m_TipShowUIControl.HideImmediate();

    /// <summary>Shows the tip that was hidden.</summary>
    public void RestoreTipShowUI() => m_TipShowUIControl.ShowUI(null);

    /// <inheritdoc cref="RestoreTipShowUI"/>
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
        Block(shade);
        try
        {
            await DownloadLabelsAsync([.. PagesFrom(page).Where(static row => FormOf(row) == TutorialImageShowForm.SlideShow).Select(LabelOf)], LoadUIType.Simple);
            var rows = new Queue<TutorialInfoPreset>(PagesFrom(page).Where(static row => row.Contents.Length > 0));
            while (m_onClose == close && rows.TryDequeue(out var row))
            {
                var form = FormOf(row);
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
                // The lamp stays for all that it has to say.
                List<string> lines = [.. row.Contents];
                while (rows.TryPeek(out var next) && FormOf(next) == form) lines.AddRange(rows.Dequeue().Contents);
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

    /// <summary>Takes all taps, and dusk falls as deep as is said.</summary>
    void Block(float darkness)
    {
        if (!RaycastBlock.ActiveSelf) Shade.Alpha = 0;
        RaycastBlock.ActiveSelf = true;
        Shade.FadeTo(darkness, ShadeSeconds);
    }

    static void SetAllowManualCameraControl(bool i_allow) => Core.GetSystem<BattleCameraSystem>()?.AllowManualCameraControl_Tutorial = i_allow;

    static IEnumerable<TutorialInfoPreset> PagesFrom(int page)
    {
        for (; TutorialInfoPreset.Instance.Find(page) is { } row; page = row.Next) yield return row;
    }

    static TutorialImageShowForm FormOf(TutorialInfoPreset row) => TutorialInfoPreset.Instance.GetForm(row.ID);

    static string LabelOf(TutorialInfoPreset row) => $"TutorialSlideShow_{(TutorialPresetType)row.ID}";
}
