namespace Kelto.DormScene;

/// <summary>Shows speech bubbles: conversations between the characters in the room, and comments to the player in the close view.</summary>
public sealed class DormTalkSystem : IGameSystem, IUpdatable
{
    const int BUBBLE_NUMBER_MAX = 2;

    /// <summary>Minimum time between two random comments of a character, in seconds.</summary>
    const float TalkInterval = 20;

    /// <summary>Time between a line and the answer of the other character, in seconds.</summary>
    const float AnswerDelay = 1.2f;

    /// <summary>Time for which an icon is visible, in seconds. The icon replaces a text for which there is no space.</summary>
    const float IconDuration = 2;

    readonly List<TalkBubble> talkBubbleList_Talk = [], talkBubbleList_RandomTalk = [];
    readonly List<Image> moodIcons = [];
    readonly TalkLineBase talkLine = new();
    readonly Dictionary<DormCharacter, float> lastTalks = [];

    /// <summary>Time at which each line was last said. A line is only repeated after all others.</summary>
    readonly Dictionary<string, float> lineTimes = [];

    /// <summary>Visible speech bubbles in the room. When a new bubble appears, the older ones keep their positions.</summary>
    readonly List<(TalkBubble Bubble, DormCharacter Speaker, (Vector2 Tip, bool IsMirrored)? Place)> visibleTalks = [];

    /// <summary>Current conversation. There is only one at a time.</summary>
    Task conversation = Task.CompletedTask;

    RectTransform talkBubbleParent = null!;
    TalkBubble interactBubble = null!;

    /// <summary>Last comment in the close view; null after the view has closed.</summary>
    Task? interactTalk;
    SceneObject bubblePrefab_TypeUp = null!;

    /// <summary>Bubbles for stories and talks with the player. Speech bubbles must not cover them.</summary>
    static IEnumerable<EventBubble> EventBubbles => Rooms.baseUI.baseUIView.storyEventBubbleList.Concat(Rooms.baseUI.baseUIView.favorabilityEventBubbleList);

    static IEnumerable<Rect> Heads => InteractSystem.Present.Select(GetHeadArea);

    public async Task Initialize()
    {
        talkBubbleParent = Scenes.FindObject("UICanvas/TalkBubbles")!.Rect;
        bubblePrefab_TypeUp = (await AddressableTools.LoadAssetAsync<SceneObject>("TalkBubbleTypeUp.prefab"))!;
        interactBubble = CreateBubble<TalkBubble>((await AddressableTools.LoadAssetAsync<SceneObject>("TalkBubbleTypeLeft.prefab"))!);
        var iconTemplate = (await AddressableTools.LoadAssetAsync<SceneObject>("MoodSign.prefab"))!;
        for (var i = 0; i < BUBBLE_NUMBER_MAX; i++)
        {
            talkBubbleList_Talk.Add(CreateBubble<TalkBubble>(bubblePrefab_TypeUp));
            talkBubbleList_RandomTalk.Add(CreateBubble<TalkBubble>(bubblePrefab_TypeUp));
            moodIcons.Add(CreateBubble<Image>(iconTemplate));
        }
    }

    /// <summary>Shows a text above a character. If there is no space for it, an icon appears instead.</summary>
    /// <param name="showTime">Time for each page of two lines, in seconds.</param>
    public void Talk(DormCharacter character, string text, float showTime)
    {
        if (Rooms.nowShowUI == Rooms.baseUI) ShowTextOrIcon(GetBubble(), character, text, showTime);
    }

    /// <summary>Shows a random comment that fits the situation, unless the character has talked shortly before.</summary>
    /// <param name="showTime">Time for each page of two lines, in seconds.</param>
    public void RandomTalk(DormCharacter character, TalkLineRelationShip relationship, TalkLineState state, float showTime)
    {
        if (!CanTalkAgain(character) || Rooms.nowShowUI != Rooms.baseUI) return;
        talkLine.LoadCharacterLinePlot(character.CharacterPresetID, TalkLineScene.Dorm, state, relationship);
        if (talkLine.loadContent is not { Length: > 0 } lines) return;
        var line = FindLeastRecent(lines, static line => line);
        if (state == TalkLineState.Stand && conversation.IsCompleted && FindConversation(character) is { } pair && GetLineTime(pair.Talk.line) <= GetLineTime(line))
            (conversation = PlayConversation(character, pair.Other, pair.Talk, showTime)).Forget();
        else ShowTextOrIcon(FindFree(talkBubbleList_RandomTalk), character, line, showTime);
        if (state == TalkLineState.Stand) character.PlayGesture("Tell");
    }

    /// <summary>
    /// Shows a comment of the character in the close view, and plays its voice. The task ends with the comment, or at once if the character has none.
    /// </summary>
    /// <param name="showTime">Minimum time for the whole text, in seconds. If the voice takes longer, the text stays until the voice ends.</param>
    public async Task InteractTalk(int sbPresetID, TalkLineState state, TalkLineRelationShip relationship, float showTime)
    {
        var line = new TalkLineBase();
        line.LoadCharacterLinePlot(sbPresetID, TalkLineScene.Dorm, state, relationship);
        if (line.loadContent is not { Length: > 0 } lines) return;
        var choice = Array.IndexOf(lines, FindLeastRecent(lines, static line => line));
        lineTimes[lines[choice]] = Clock.Time;
        var voice = line.LoadVoice(choice);
        interactTalk = voice;
        await voice;
        // While the voice was loading, the close view has closed or another comment has started. Do not show this one.
        if (interactTalk != voice || !interactBubble.Exists()) return;
        var pages = TalkBubble.SplitTalkContent(lines[choice]);
        line.PlayVoice(null, bStopOthers: true, bCanbebreak: true);
        await interactBubble.ShowPages(pages, MathF.Max(line.GetCurrentVoiceLength(), showTime) / pages.Length);
    }

    /// <summary>
    /// Shows the comment of the character in the close view after it has received a gift, and plays its voice. The task ends with the comment.
    /// </summary>
    /// <param name="showTime">Minimum time for the whole text, in seconds. If the voice takes longer, the text stays until the voice ends.</param>
    public Task ReceiveGiftTalk(int sbPresetID, TalkLineState state, float showTime)
        => InteractTalk(sbPresetID, state, TalkLineRelationShip.General, showTime);

    /// <summary>
    /// Shows the comment of the character in the close view when it gives a gift to the player, and plays its voice. The task ends with the comment.
    /// </summary>
    /// <param name="showTime">Minimum time for the whole text, in seconds. If the voice takes longer, the text stays until the voice ends.</param>
    public Task ReturnGiftTalk(int sbPresetID, float showTime)
        => InteractTalk(sbPresetID, TalkLineState.SendGift, TalkLineRelationShip.General, showTime);

    /// <summary>Hides the comment when the close view closes.</summary>
    public void EndInteractTalk()
    {
        interactTalk = null;
        interactBubble.Release();
    }

    public void Update()
    {
        // A character that the player is holding has an umbrella above its head, so there is no space for a bubble.
        List<Transform> busy = [.. InteractSystem.Present.Where(static resident => resident.CurrentAIStateID is DormAIStateID.BeGrabbed or DormAIStateID.Falling)
            .Concat(visibleTalks.Select(static talk => talk.Speaker)).Select(static resident => resident.UponHeadUI)];
        List<Rect> takenAreas = [.. Heads];
        foreach (var eventBubble in EventBubbles.Where(static eventBubble => eventBubble.Object.ActiveSelf)) eventBubble.UpdateVisibility(busy.Contains, takenAreas);
        if (visibleTalks.Count == 0) return;
        var placement = FindCoveredAreas();
        for (var i = 0; i < visibleTalks.Count; i++)
        {
            var (bubble, speaker, oldPlace) = visibleTalks[i];
            // Hide bubbles for which there is no space, and all bubbles while another screen is open.
            if (bubble.IsInUse && speaker.IsRunning && Rooms.nowShowUI == Rooms.baseUI && placement.Find(bubble, GetHeadArea(speaker), oldPlace) is { } newPlace)
            {
                visibleTalks[i] = (bubble, speaker, newPlace);
                bubble.MoveTo(GetHeadArea(speaker).Center + newPlace.Tip, newPlace.IsMirrored);
            }
            else bubble.Release();
        }
        visibleTalks.RemoveAll(static talk => !talk.Bubble.IsInUse);
    }

    /// <summary>Returns another character and a conversation for the two; null if there is none. Characters that stand together are preferred.</summary>
    (DormCharacter Other, TalkAnswerPreset Talk)? FindConversation(DormCharacter character)
    {
        List<(DormCharacter, TalkAnswerPreset)> partners = [.. from other in Core.GetSystem<InteractSystem>()!.GetOthers(character)
            where CanTalkAgain(other) && !other.IsDead && !other.IsPlayingAnimation("Lie")
            from talk in TalkAnswerPreset.Instance.Datas
            where (talk.characterPresetID, talk.answererPresetID) == (character.CharacterPresetID, other.CharacterPresetID)
            select (other, talk)];
        if (partners.FindAll(pair => pair.Item1 == character.Host) is { Count: > 0 } nearbyPartners) partners = nearbyPartners;
        return partners.Count == 0 ? null : FindLeastRecent(partners, static pair => pair.Item2.line);
    }

    async Task PlayConversation(DormCharacter character, DormCharacter other, TalkAnswerPreset talk, float showTime)
    {
        lastTalks[other] = Clock.Time;
        character.Face(other, showTime);
        other.Face(character, showTime);
        if (!ShowTextOrIcon(FindFree(talkBubbleList_RandomTalk), character, talk.line, showTime)) return;
        await MainThread.Delay(AnswerDelay);
        if (!IsListening(other)) return;
        ShowTextOrIcon(GetBubble(), other, talk.answer, showTime);
        other.PlayGesture("Tell");
        await MainThread.Delay(AnswerDelay);
        if (IsListening(character)) character.PlayGesture("Laugh");
    }

    static bool IsListening(DormCharacter character) => character.Exists() && character.IsRunning && Rooms.nowShowUI == Rooms.baseUI;

    float GetLineTime(string line) => lineTimes.GetValueOrDefault(line, float.MinValue);

    /// <summary>Returns the element whose line was said the longest time ago. Lines that were never said come first.</summary>
    T FindLeastRecent<T>(IReadOnlyCollection<T> choices, Func<T, string> line)
        => choices.OrderBy(choice => GetLineTime(line(choice))).ThenBy(static _ => Chance.Between(0f, 1f)).First();

    /// <summary>Shows a text above a character, or an icon if there is no space for the text. Returns true if the text is visible.</summary>
    bool ShowTextOrIcon(TalkBubble? bubble, DormCharacter character, string text, float showTime)
    {
        lastTalks[character] = lineTimes[text] = Clock.Time;
        if (bubble is not null && TryShowText(bubble, character, text, showTime)) return true;
        ShowMoodIcon(character);
        return false;
    }

    bool CanTalkAgain(DormCharacter character) => Clock.Time - lastTalks.GetValueOrDefault(character, float.MinValue) > TalkInterval;

    /// <summary>Shows a text. Returns false if there is no space for it.</summary>
    bool TryShowText(TalkBubble bubble, DormCharacter speaker, string text, float showTime)
    {
        foreach (var oldTalk in visibleTalks.Where(talk => talk.Speaker == speaker)) oldTalk.Bubble.Release();
        bubble.ShowPages(TalkBubble.SplitTalkContent(text), showTime).Forget();
        visibleTalks.Add((bubble, speaker, null));
        Update();
        return bubble.IsInUse;
    }

    void ShowMoodIcon(DormCharacter character)
    {
        var icon = moodIcons.Find(static icon => !icon.Object.ActiveSelf);
        var icons = Core.GetSystem<DormUISystem>()!;
        if (icon is null || !icons.AddNeedFollowUI(icon.Rect, character.UponHeadUI)) return;
        icon.Object.ActiveSelf = true;
        icons.AddNeedCountDownUI(icon.Rect, IconDuration, null);
    }

    /// <summary>Returns the areas that bubbles must not cover.</summary>
    BubblePlacement FindCoveredAreas() => new(GetArea((RectTransform)talkBubbleParent.Child("Picture")!),
    [
        .. Heads,
        .. EventBubbles.Where(static eventBubble => eventBubble.sign.IsRunning).Select(static eventBubble => eventBubble.Area),
        .. moodIcons.Where(static icon => icon.IsRunning).Select(static icon => GetArea(icon.Rect)),
    ],
    [.. Core.GetSystem<PlacementSystem>()!.itemList.Where(static item => item.preset.typeSub == FurnitureTypeSub.Pendant).Select(GetArea)]);

    static Rect GetArea(Items.Item item)
    {
        var (grid, cell, size) = (item.GridBelongTo!, item.gridPosition, item.dimensions);
        return GetAreaBetween(grid.GridToWorld(cell, default), grid.GridToWorld(new Cell(cell.X + size.X, cell.Y + size.Y), default));
    }

    /// <summary>Returns the area of an element, in UI units from the center of the screen.</summary>
    static Rect GetArea(RectTransform rect) => new(new Vector2(rect.LocalPosition.X, rect.LocalPosition.Y) + rect.Rect.Min, rect.Size);

    static Rect GetHeadArea(DormCharacter character)
    {
        const float radius = 0.26f;
        var (middle, eye) = (character.CharacterHead.Position + character.CharacterHead.Up * 0.2f, Camera.Main!.Transform);
        return GetAreaBetween(middle - (eye.Right + eye.Up) * radius, middle + (eye.Right + eye.Up) * radius);
    }

    static Rect GetAreaBetween(Vector3 corner, Vector3 opposite)
    {
        var (resident, other) = (Rooms.WorldToScreenPoint(corner), Rooms.WorldToScreenPoint(opposite));
        return new Rect(MathF.Min(resident.X, other.X), MathF.Min(resident.Y, other.Y), MathF.Abs(resident.X - other.X), MathF.Abs(resident.Y - other.Y));
    }

    /// <summary>Returns a free bubble. If all are in use, it creates a new one, because this text must be shown.</summary>
    TalkBubble GetBubble()
    {
        if (FindFree(talkBubbleList_Talk) is { } free) return free;
        talkBubbleList_Talk.Add(CreateBubble<TalkBubble>(bubblePrefab_TypeUp));
        return talkBubbleList_Talk[^1];
    }

    static TalkBubble? FindFree(List<TalkBubble> bubbles) => bubbles.Find(static bubble => !bubble.IsInUse);

    T CreateBubble<T>(SceneObject template) where T : Component => template.Copy(talkBubbleParent.Object).Get<T>()!;
}
