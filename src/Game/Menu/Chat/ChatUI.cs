namespace Kelto.MainScene;

/// <summary>
/// A panel that slides in from the side and shows what is said. What the player says to everybody goes over the realtime channel, if there is one;
/// otherwise it stays with her.
/// </summary>
public sealed class ChatUI : UIView<UIControl>
{
    const float SlideSeconds = 0.5f, OpenX = 800, BubbleMargin = 70, ListBottom = 20, ListBottomOverField = 120;

    [Authored] public Sprite OpenSprite = null!, CloseSprite = null!;
    [Authored] public Image switchButtonImage = null!;
    [Authored] public RectTransform SwitchButtonRectTrans = null!, ScrollViewRectTrans = null!;
    [Authored] public ScrollView list = null!;
    [Authored] public SceneObject ChatField = null!, LeftSideChatMessage = null!, RightSideChatMessage = null!;
    [Authored] public InputField ChatInputField = null!;
    [Authored] public Button EnterButton = null!, m_switchButton = null!;
    [Authored] public Toggle m_announcementToggle = null!, m_worldToggle = null!, m_guildToggle = null!, m_directTargetToggle = null!;

    /// <summary>What is on its way: it comes back like the words of all others.</summary>
    readonly List<string> said = [];

    bool isChatUIOpen;

    static WebSocketManager? Channel => UserNetwork.GetInstance()?.GlobalChatSocketManager;

    SceneObject ScrollViewContent => list.Content.Object;

    /// <param name="setUIControl">Comes and goes with it; null where it is shown by itself.</param>
    public override void Initialize(SceneObject? setRootUI, UIControl? setUIControl)
    {
        base.Initialize(setRootUI, setUIControl);
        setUIControl?.ShowUIObserver.Register(() => Show(false, SlideSeconds));
        setUIControl?.HideUIObserver.Register(() => Hide(false, SlideSeconds));
        UserNetwork.GetInstance()?.UserNetworkEvent.GlobalChatSaid.Register(Hear);
        m_switchButton.Clicked = Switch;
        EnterButton.Clicked = Send;
        Bind(m_announcementToggle, hasField: false);
        Bind(m_worldToggle, hasField: true);
        Bind(m_guildToggle, hasField: true);
        Bind(m_directTargetToggle, hasField: true);
        m_announcementToggle.IsOn = true;
    }

    public override void Show(bool FadeIn, float duration = alphaSpeed)
    {
        base.Show(FadeIn, duration);
        rootUI.Rect.AnchoredPosition = rootUI.Rect.AnchoredPosition with { X = -SwitchButtonRectTrans.Size.X };
        SlideTo(0);
    }

    public override void Hide(bool FadeOut, float duration = alphaSpeed, Action? completeAction = null)
    {
        Tweens.Stop(rootUI.Rect);
        rootUI.Rect.AnchoredPosition = Vector2.Zero;
        SetOpen(false);
        base.Hide(FadeOut, duration, completeAction);
    }

    /// <summary>Somebody has said something to everybody.</summary>
    public void Hear(string line)
    {
        if (!said.Remove(line)) Add(LeftSideChatMessage, line);
    }

    void Switch()
    {
        SetOpen(!isChatUIOpen);
        SlideTo(isChatUIOpen ? OpenX : 0);
    }

    void SetOpen(bool isOpen)
    {
        isChatUIOpen = isOpen;
        switchButtonImage.Sprite = isOpen ? CloseSprite : OpenSprite;
    }

    void SlideTo(float x)
    {
        Tweens.Stop(rootUI.Rect);
        rootUI.Rect.SlideXTo(x, SlideSeconds);
    }

    /// <summary>What was said stays in every channel.</summary>
    void Bind(Toggle channel, bool hasField) => channel.Changed = isOn =>
    {
        if (!isOn) return;
        ChatField.ActiveSelf = hasField;
        // Its upper edge stays.
        var bottom = hasField ? ListBottomOverField : ListBottom;
        ScrollViewRectTrans.SizeOffset += new Vector2(0, ScrollViewRectTrans.AnchoredPosition.Y - bottom);
        ScrollViewRectTrans.AnchoredPosition = ScrollViewRectTrans.AnchoredPosition with { Y = bottom };
    };

    /// <summary>Whoever says nothing gets an answer all the same.</summary>
    void Send()
    {
        var line = ChatInputField.Value;
        if (line == "")
        {
            Add(LeftSideChatMessage, null);
            return;
        }
        ChatInputField.SetQuietly("");
        Add(RightSideChatMessage, line);
        if (!m_worldToggle.IsOn || Channel is not { IsConnected: true } channel) return;
        said.Add(line);
        channel.SendCommand(SBCommand.GlobalChat_Say, line);
    }

    /// <param name="line">Null for what the template says itself.</param>
    void Add(SceneObject template, string? line)
    {
        var bubble = template.Copy(ScrollViewContent);
        if (line is not null) bubble.Child("Message/Text")!.Get<Text>()!.Value = line;
        bubble.Child("Time")!.Get<Text>()!.Value = DateTime.Now.ToString("HH:mm");
        Layouts.Update();
        bubble.Rect.Height = bubble.Child("Message")!.Rect.Size.Y + BubbleMargin;
        list.Position = Vector2.Zero;
    }
}
