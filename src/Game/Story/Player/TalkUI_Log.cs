namespace Kelto;

/// <summary>Log of the lines that the player has read in the current story.</summary>
public sealed class TalkUI_Log : Component
{
    const int NameLetters = 5;

    [Authored] public SceneObject m_logTemplate = null!;
    [Authored] public RectTransform m_content = null!;
    [Authored] public ScrollView m_scrollRect = null!;
    [Authored] public Button m_closeButton = null!;
    [Authored] public Group m_canvasgroup = null!;

    readonly List<TalkUI_LogObj> m_logObjList = [];

    /// <summary>A line and its speaker. The icon is null and the name is empty if the speaker has none.</summary>
    public readonly record struct LogInfo(Sprite? icon, string name, string text);

    public void Initialize()
    {
        m_logTemplate.ActiveSelf = false;
        Hide();
    }

    /// <summary>Opens the log at the newest line.</summary>
    public void Show()
    {
        (m_canvasgroup.Alpha, m_canvasgroup.BlocksHits, m_canvasgroup.Interactable) = (1, true, true);
        Transform.LocalScale = Vector3.One;
        Layouts.Update();
        m_scrollRect.Position = m_scrollRect.Position with { Y = 0 };
    }

    /// <summary>Hides the log. Lines can still be added while it is hidden.</summary>
    public void Hide()
    {
        (m_canvasgroup.Alpha, m_canvasgroup.BlocksHits, m_canvasgroup.Interactable) = (0, false, false);
        Transform.LocalScale = Vector3.Zero;
    }

    public bool IsShowUI() => m_canvasgroup.Alpha == 1;

    public void SetLogCloseButton(Action i_action) => m_closeButton.Clicked = i_action;

    public void AddLogContent(LogInfo info)
    {
        var entry = m_logTemplate.Copy(m_content.Object);
        entry.Name = "LogObj_" + info.text[..Math.Min(info.text.Length, NameLetters)];
        entry.ActiveSelf = true;
        m_logObjList.Add(entry.Get<TalkUI_LogObj>()!);
        if (Object.ActiveInHierarchy) this.StartRoutine(m_logObjList[^1].SetInfo(info.icon, info.name, info.text));
    }

    public void Release()
    {
        foreach (var entry in m_logObjList) entry.Object.Destroy();
        m_logObjList.Clear();
    }
}
