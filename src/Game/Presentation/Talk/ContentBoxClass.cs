using System.Collections;

namespace Kelto;

/// <summary>Text box of a story. It types the text, shows when the player can continue, and offers choices.</summary>
public sealed class ContentBoxClass : Component
{
    const float HintHeight = 15, HintSeconds = 0.5f;

    /// <summary>Time between two characters of the text, in seconds.</summary>
    [Authored] public float typeSpeed = 0.05f;

    [Authored] public SceneObject contentField = null!;
    [Authored] public SceneObject selection = null!;
    [Authored] public SceneObject nextHint = null!;
    [Authored] public SceneObject hintArrowObj = null!;
    [Authored] public Text contentText = null!;
    [Authored(Optional = true)] public List<TalkUI_SelectionObj> m_selectionObjList = [];

    string m_fullContent = "";
    Tween? m_tweener;

    /// <summary>Factor for <see cref="typeSpeed"/>. It depends on the text speed that the player has selected in the options.</summary>
    static float DelayFactor => ConfigTools.UserConfig?.optionSetting.typeSpeedIndex switch { 0 => 1.6f, 2 => 0.4f, _ => 1 };

    /// <summary>True while the text is being typed.</summary>
    public bool m_isPlaying { get; private set; }

    public void ResetUI()
    {
        SetContentFieldActive(false);
        m_fullContent = contentText.Value = "";
        CloseOptions();
        SetNextHintActive(false);
    }

    public void CloseOptions()
    {
        for (var i = 0; i < m_selectionObjList.Count; i++) SetOptionText(i, "");
        SetSelectionActive(false);
    }

    public void SetContentFieldActive(bool i_active) => contentField.ActiveSelf = i_active;

    /// <summary>Sets the text of a choice. An empty text hides the choice.</summary>
    public void SetOptionText(int i_index, string i_text)
    {
        m_selectionObjList[i_index].SetText(i_text);
        m_selectionObjList[i_index].Object.ActiveSelf = i_text != "";
        if (i_text != "") SetSelectionActive(true);
    }

    public void SetSeletionButton(Action<int> i_action)
    {
        foreach (var (i, option) in m_selectionObjList.Index()) option.SetButton(() => i_action(i));
    }

    public bool AnyActiveOption() => m_selectionObjList.Exists(static option => option.Object.ActiveSelf);

    public void SetSelectionActive(bool i_active) => selection.ActiveSelf = i_active;

    /// <summary>Moves the choices to one side, so that they do not cover the speaker.</summary>
    public void MoveChoices(bool toLeft)
    {
        var rect = selection.Rect;
        rect.AnchoredPosition = rect.AnchoredPosition with { X = MathF.Abs(rect.AnchoredPosition.X) * (toLeft ? -1 : 1) };
    }

    public void SetNextHintActive(bool i_active)
    {
        nextHint.ActiveSelf = hintArrowObj.ActiveSelf = i_active;
        if (i_active) m_tweener ??= hintArrowObj.Transform.MoveYTo(HintHeight, HintSeconds).With(Ease.InOutCubic).Repeat(backAndForth: true);
        else
        {
            m_tweener?.Stop();
            m_tweener = null;
            hintArrowObj.Transform.LocalPosition = Vector3.Zero;
        }
    }

    /// <summary>Types a new text.</summary>
    /// <param name="i_onComplete">Runs when the whole text has been typed. It does not run if the player has skipped the typing.</param>
    public void PlayParagraphs(string i_fullContent, Action i_onComplete)
    {
        if (!Object.ActiveInHierarchy) return;
        Routines.StopAll(this);
        this.StartRoutine(Type(i_fullContent, i_onComplete));
    }

    public void RevealAllContent()
    {
        Routines.StopAll(this);
        contentText.Value = m_fullContent;
        m_isPlaying = false;
    }

    IEnumerator Type(string text, Action done)
    {
        (m_fullContent, m_isPlaying, contentText.Value) = (text, true, "");
        var (characters, typed, position, openTags) = (contentText.EndLines(text).ToCharArray(), "", 0, new List<string>());
        // Measure time, not frames. Otherwise a slow computer would also type slowly.
        for (var next = Clock.Time; position < characters.Length; next += typeSpeed * DelayFactor)
        {
            while (Clock.Time < next) yield return null;
            TalkLineBase.StringCommandHandle(contentText, ref characters, ref position, ref openTags, ref typed);
        }
        yield return Wait.Seconds(typeSpeed * DelayFactor);
        (contentText.Value, m_isPlaying) = (text, false);
        done();
    }
}
