namespace Kelto.MainScene;

/// <summary>
/// A chat panel that slides in from the side. In the world channel, the player's messages are sent to all players, if the connection is open. Messages in the
/// other channels are only displayed in this panel.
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

    /// <summary>Messages that the player has sent to the world channel. The server sends them back, and they must not be displayed twice.</summary>
    readonly List<string> sentMessages = [];

    bool isChatUIOpen;

    static WebSocketManager? Channel => UserNetwork.GetInstance()?.GlobalChatSocketManager;

    SceneObject ScrollViewContent => list.Content.Object;

    /// <param name="setUIControl">The chat is shown and hidden together with this screen; null if it is used without a screen.</param>
    public override void Initialize(SceneObject? setRootUI, UIControl? setUIControl)
    {
        base.Initialize(setRootUI, setUIControl);
        setUIControl?.ShowUIObserver.Register(() => Show(false, SlideSeconds));
        setUIControl?.HideUIObserver.Register(() => Hide(false, SlideSeconds));
        UserNetwork.GetInstance()?.UserNetworkEvent.GlobalChatSaid.Register(OnMessageReceived);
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

    /// <summary>Displays a message from the world channel, unless it is the player's own message.</summary>
    public void OnMessageReceived(string line)
    {
        if (!sentMessages.Remove(line)) AddBubble(LeftSideChatMessage, line);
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

    /// <summary>Sets up the toggle of a chat channel. All channels share one list of messages.</summary>
    /// <param name="hasField">True if the player can write in this channel. The input field is hidden in all others.</param>
    void Bind(Toggle channel, bool hasField) => channel.Changed = isOn =>
    {
        if (!isOn) return;
        ChatField.ActiveSelf = hasField;
        // Move only the lower edge of the list. The upper edge keeps its position.
        var bottom = hasField ? ListBottomOverField : ListBottom;
        ScrollViewRectTrans.SizeOffset += new Vector2(0, ScrollViewRectTrans.AnchoredPosition.Y - bottom);
        ScrollViewRectTrans.AnchoredPosition = ScrollViewRectTrans.AnchoredPosition with { Y = bottom };
    };

    /// <summary>Displays the typed message and sends it. If the field is empty, a sample message appears as if another player had sent it.</summary>
    void Send()
    {
        var line = ChatInputField.Value;
        if (line == "")
        {
            AddBubble(LeftSideChatMessage, null);
            return;
        }
        ChatInputField.SetQuietly("");
        AddBubble(RightSideChatMessage, line);
        if (!m_worldToggle.IsOn || Channel is not { IsConnected: true } channel) return;
        sentMessages.Add(line);
        channel.SendCommand(SBCommand.GlobalChat_Say, line);
    }

    /// <param name="line">Text of the message; null for the text in the template.</param>
    void AddBubble(SceneObject template, string? line)
    {
        var bubble = template.Copy(ScrollViewContent);
        if (line is not null) bubble.Child("Message/Text")!.Get<Text>()!.Value = line;
        bubble.Child("Time")!.Get<Text>()!.Value = DateTime.Now.ToString("HH:mm");
        Layouts.Update();
        bubble.Rect.Height = bubble.Child("Message")!.Rect.Size.Y + BubbleMargin;
        list.Position = Vector2.Zero;
    }
}
