namespace Kelto.DormScene;

/// <summary>Lets those who live in the room say something: among themselves, over their heads, and to the player who is with one of them.</summary>
public sealed class DormTalkSystem : IGameSystem, IUpdatable
{
    const int BUBBLE_NUMBER_MAX = 2;

    /// <summary>In seconds. Nobody talks without a pause.</summary>
    const float Rest = 20;

    /// <summary>After so long somebody answers, and for so long one sees how somebody feels who finds no room for words.</summary>
    const float AnswerSeconds = 1.2f, SignSeconds = 2;

    readonly List<TalkBubble> talkBubbleList_Talk = [], talkBubbleList_RandomTalk = [];
    readonly List<Image> moods = [];
    readonly TalkLineBase talkLine = new();
    readonly Dictionary<DormCharacter, float> lastTalks = [];

    /// <summary>When what was said last, so that nobody repeats herself before she has said all that she knows.</summary>
    readonly Dictionary<string, float> saidAt = [];

    /// <summary>What is said over heads now. Whoever spoke first keeps her place.</summary>
    readonly List<(TalkBubble Bubble, DormCharacter Speaker, (Vector2 Tip, bool IsMirrored)? Place)> overHeads = [];

    /// <summary>Two at a time talk with each other.</summary>
    Task conversation = Task.CompletedTask;

    RectTransform talkBubbleParent = null!;
    TalkBubble interactBubble = null!;

    /// <summary>What was said last to the player, or is about to be.</summary>
    Task? interactTalk;
    SceneObject bubblePrefab_TypeUp = null!;

    /// <summary>What else stands over heads.</summary>
    static IEnumerable<EventBubble> Signs => Rooms.baseUI.baseUIView.storyEventBubbleList.Concat(Rooms.baseUI.baseUIView.favorabilityEventBubbleList);

    static IEnumerable<Rect> Heads => InteractSystem.Present.Select(HeadOf);

    public async Task Initialize()
    {
        talkBubbleParent = Scenes.FindObject("UICanvas/TalkBubbles")!.Rect;
        bubblePrefab_TypeUp = (await AddressableTools.LoadAssetAsync<SceneObject>("TalkBubbleTypeUp.prefab"))!;
        interactBubble = Make<TalkBubble>((await AddressableTools.LoadAssetAsync<SceneObject>("TalkBubbleTypeLeft.prefab"))!);
        var sign = (await AddressableTools.LoadAssetAsync<SceneObject>("MoodSign.prefab"))!;
        for (var i = 0; i < BUBBLE_NUMBER_MAX; i++)
        {
            talkBubbleList_Talk.Add(Make<TalkBubble>(bubblePrefab_TypeUp));
            talkBubbleList_RandomTalk.Add(Make<TalkBubble>(bubblePrefab_TypeUp));
            moods.Add(Make<Image>(sign));
        }
    }

    /// <summary>Shows something over her head. Where there is no room for words, one sees how she feels.</summary>
    /// <param name="showTime">For each two rows.</param>
    public void Talk(DormCharacter character, string text, float showTime)
    {
        if (Rooms.nowShowUI == Rooms.baseUI) SayOrShow(GetBubble(), character, text, showTime);
    }

    /// <summary>Lets her say something that fits, unless she has just talked.</summary>
    /// <inheritdoc cref="Talk"/>
    public void RandomTalk(DormCharacter character, TalkLineRelationShip relationship, TalkLineState state, float showTime)
    {
        if (!HasRested(character) || Rooms.nowShowUI != Rooms.baseUI) return;
        talkLine.LoadCharacterLinePlot(character.CharacterPresetID, TalkLineScene.Dorm, state, relationship);
        if (talkLine.loadContent is not { Length: > 0 } lines) return;
        var line = FindNewest(lines, static line => line);
        if (state == TalkLineState.Stand && conversation.IsCompleted && FindCompany(character) is { } pair && LastSaid(pair.Talk.line) <= LastSaid(line))
            (conversation = Converse(character, pair.Other, pair.Talk, showTime)).Forget();
        else SayOrShow(FindFree(talkBubbleList_RandomTalk), character, line, showTime);
        if (state == TalkLineState.Stand) character.Gesture("Tell");
    }

    /// <summary>Lets the one who is with the player say something, aloud. The task ends when that is over, or at once where she has nothing to say.</summary>
    /// <param name="showTime">For all of it, unless her voice takes longer.</param>
    public async Task InteractTalk(int sbPresetID, TalkLineState state, TalkLineRelationShip relationship, float showTime)
    {
        var line = new TalkLineBase();
        line.LoadCharacterLinePlot(sbPresetID, TalkLineScene.Dorm, state, relationship);
        if (line.loadContent is not { Length: > 0 } lines) return;
        var choice = Array.IndexOf(lines, FindNewest(lines, static line => line));
        saidAt[lines[choice]] = Clock.Time;
        var voice = line.LoadVoice(choice);
        interactTalk = voice;
        await voice;
        // She may have been left meanwhile, or have begun with something else.
        if (interactTalk != voice || interactBubble == null) return;
        var pages = TalkBubble.SplitTalkContent(lines[choice]);
        line.PlayVoice(null, bStopOthers: true, bCanbebreak: true);
        await interactBubble.Say(pages, MathF.Max(line.GetCurrentVoiceLength(), showTime) / pages.Length);
    }

    /// <inheritdoc cref="InteractTalk"/>
    public Task ReceiveGiftTalk(int sbPresetID, TalkLineState state, float showTime)
        => InteractTalk(sbPresetID, state, TalkLineRelationShip.General, showTime);

    /// <inheritdoc cref="InteractTalk"/>
    public Task ReturnGiftTalk(int sbPresetID, float showTime)
        => InteractTalk(sbPresetID, TalkLineState.SendGift, TalkLineRelationShip.General, showTime);

    /// <summary>The player leaves whoever talks to her.</summary>
    public void EndInteractTalk()
    {
        interactTalk = null;
        interactBubble.GiveBack();
    }

    public void Update()
    {
        // Whoever hangs from her umbrella has it over her head.
        List<Transform> busy = [.. InteractSystem.Present.Where(static one => one.CurrentAIStateID is DormAIStateID.BeGrabbed or DormAIStateID.Falling)
            .Concat(overHeads.Select(static talk => talk.Speaker)).Select(static one => one.UponHeadUI)];
        List<Rect> taken = [.. Heads];
        foreach (var sign in Signs.Where(static sign => sign.Object.ActiveSelf)) sign.UpdateVisibility(busy.Contains, taken);
        if (overHeads.Count == 0) return;
        var room = Survey();
        for (var i = 0; i < overHeads.Count; i++)
        {
            var (bubble, speaker, before) = overHeads[i];
            // Nothing is said over a face, or to somebody who does not see it.
            if (bubble.IsTaken && speaker.IsRunning && Rooms.nowShowUI == Rooms.baseUI && room.Find(bubble, HeadOf(speaker), before) is { } place)
            {
                overHeads[i] = (bubble, speaker, place);
                bubble.Place(HeadOf(speaker).Center + place.Tip, place.IsMirrored);
            }
            else bubble.GiveBack();
        }
        overHeads.RemoveAll(static talk => !talk.Bubble.IsTaken);
    }

    /// <summary>Somebody else in the room who knows what to answer; rather the one beside whom she stands.</summary>
    (DormCharacter Other, TalkAnswerPreset Talk)? FindCompany(DormCharacter character)
    {
        List<(DormCharacter, TalkAnswerPreset)> company = [.. from other in Core.GetSystem<InteractSystem>()!.GetOthers(character)
            where HasRested(other) && !other.IsDead && !other.IsPlayingAnimation("Lie")
            from talk in TalkAnswerPreset.Instance.Datas
            where (talk.characterPresetID, talk.answererPresetID) == (character.CharacterPresetID, other.CharacterPresetID)
            select (other, talk)];
        if (company.FindAll(pair => pair.Item1 == character.Host) is { Count: > 0 } near) company = near;
        return company.Count == 0 ? null : FindNewest(company, static pair => pair.Item2.line);
    }

    async Task Converse(DormCharacter character, DormCharacter other, TalkAnswerPreset talk, float showTime)
    {
        lastTalks[other] = Clock.Time;
        character.Face(other, showTime);
        other.Face(character, showTime);
        if (!SayOrShow(FindFree(talkBubbleList_RandomTalk), character, talk.line, showTime)) return;
        await MainThread.Delay(AnswerSeconds);
        if (!IsListening(other)) return;
        SayOrShow(GetBubble(), other, talk.answer, showTime);
        other.Gesture("Tell");
        await MainThread.Delay(AnswerSeconds);
        if (IsListening(character)) character.Gesture("Laugh");
    }

    static bool IsListening(DormCharacter character) => character != null && character.IsRunning && Rooms.nowShowUI == Rooms.baseUI;

    float LastSaid(string line) => saidAt.GetValueOrDefault(line, float.MinValue);

    /// <summary>Something that was never said, or else so long ago as nothing else.</summary>
    T FindNewest<T>(IReadOnlyCollection<T> choices, Func<T, string> line)
        => choices.OrderBy(choice => LastSaid(line(choice))).ThenBy(static _ => Chance.Between(0f, 1f)).First();

    /// <returns>Whether there was room for words.</returns>
    bool SayOrShow(TalkBubble? bubble, DormCharacter character, string text, float showTime)
    {
        lastTalks[character] = saidAt[text] = Clock.Time;
        if (bubble is not null && Begin(bubble, character, text, showTime)) return true;
        ShowMood(character);
        return false;
    }

    bool HasRested(DormCharacter character) => Clock.Time - lastTalks.GetValueOrDefault(character, float.MinValue) > Rest;

    /// <summary>False where there is no room for it.</summary>
    bool Begin(TalkBubble bubble, DormCharacter speaker, string text, float showTime)
    {
        foreach (var before in overHeads.Where(talk => talk.Speaker == speaker)) before.Bubble.GiveBack();
        bubble.Say(TalkBubble.SplitTalkContent(text), showTime).Forget();
        overHeads.Add((bubble, speaker, null));
        Update();
        return bubble.IsTaken;
    }

    void ShowMood(DormCharacter character)
    {
        var sign = moods.Find(static sign => !sign.Object.ActiveSelf);
        var icons = Core.GetSystem<DormUISystem>()!;
        if (sign is null || !icons.AddNeedFollowUI(sign.Rect, character.UponHeadUI)) return;
        sign.Object.ActiveSelf = true;
        icons.AddNeedCountDownUI(sign.Rect, SignSeconds, null);
    }

    /// <summary>What no bubble may cover.</summary>
    BubbleRoom Survey() => new(AreaOf((RectTransform)talkBubbleParent.Child("Picture")!),
    [
        .. Heads,
        .. Signs.Where(static sign => sign.sign.IsRunning).Select(static sign => sign.Area),
        .. moods.Where(static sign => sign.IsRunning).Select(static sign => AreaOf(sign.Rect)),
    ],
    [.. Core.GetSystem<PlacementSystem>()!.itemList.Where(static item => item.preset.typeSub == FurnitureTypeSub.Pendant).Select(AreaOf)]);

    static Rect AreaOf(Items.Item hung)
    {
        var (grid, cell, size) = (hung.GridBelongTo!, hung.gridPosition, hung.dimensions);
        return AreaBetween(grid.GridToWorld(cell, default), grid.GridToWorld(new Cell(cell.X + size.X, cell.Y + size.Y), default));
    }

    /// <summary>Counted from the middle of the screen, as all here.</summary>
    static Rect AreaOf(RectTransform rect) => new(new Vector2(rect.LocalPosition.X, rect.LocalPosition.Y) + rect.Rect.Min, rect.Size);

    static Rect HeadOf(DormCharacter character)
    {
        const float radius = 0.26f;
        var (middle, eye) = (character.CharacterHead.Position + character.CharacterHead.Up * 0.2f, Camera.Main!.Transform);
        return AreaBetween(middle - (eye.Right + eye.Up) * radius, middle + (eye.Right + eye.Up) * radius);
    }

    static Rect AreaBetween(Vector3 corner, Vector3 opposite)
    {
        var (one, other) = (Rooms.WorldToScreenPoint(corner), Rooms.WorldToScreenPoint(opposite));
        return new Rect(MathF.Min(one.X, other.X), MathF.Min(one.Y, other.Y), MathF.Abs(one.X - other.X), MathF.Abs(one.Y - other.Y));
    }

    /// <summary>For what has to be said, however many talk.</summary>
    TalkBubble GetBubble()
    {
        if (FindFree(talkBubbleList_Talk) is { } free) return free;
        talkBubbleList_Talk.Add(Make<TalkBubble>(bubblePrefab_TypeUp));
        return talkBubbleList_Talk[^1];
    }

    static TalkBubble? FindFree(List<TalkBubble> bubbles) => bubbles.Find(static bubble => !bubble.IsTaken);

    T Make<T>(SceneObject template) where T : Component => template.Copy(talkBubbleParent.Object).Get<T>()!;
}
