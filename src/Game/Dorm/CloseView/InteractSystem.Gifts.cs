namespace Kelto.DormScene;

// Gives a gift to a character, and shows its gift in return.
public sealed partial class InteractSystem
{
    const string TouchKey = "ReturnGift";

    /// <summary>Maximum time to wait for an animation, in seconds.</summary>
    const double MaxAnimationTime = 10;

    /// <summary>Time from the start of the animation until the character holds out its gift, in seconds.</summary>
    const double HoldOutTime = 1;

    /// <summary>
    /// True until the character gives its first gift in return after the player has opened the gift list. The player must tap the screen to receive that gift,
    /// and a hint explains this.
    /// </summary>
    public bool IsFirstTimeGive { get; set; } = true;

    static DormTalkSystem Talks => Core.GetSystem<DormTalkSystem>()!;

    static InteractUI Screen => Rooms.interactUI.interactUIView;

    /// <summary>
    /// Returns how many gifts of one kind are useful for the character in the close view. It is 0 if the character's affection is full and the character does not
    /// like the gift.
    /// </summary>
    public static int GetUsefulGifts(int giftID)
    {
        var (character, gift) = (Rooms.interactUI.CurrentCharacter!, ItemsPreset.Instance.Find(giftID)!);
        FavorabilitySystem.GetFavorabilityInfo(character.CharacterFlowID, out var favorability, out _);
        return FavorabilityPreset.Instance.Find(1)!.GetUsefulGifts(SabrelPreset.Instance.Find(character.CharacterPresetID)!.TasteOf(gift), gift.rarity, favorability);
    }

    /// <summary>
    /// Gives a gift to the character in the close view. The task ends after its reaction and its return gift, if it has one. The player cannot give another
    /// gift during that time.
    /// </summary>
    public async Task ProcessSendPresentAction(int setGiftID, int quantity)
    {
        if (Rooms.interactUI.CurrentCharacter is not { } character) return;
        Screen.ShowPresentGroup(false);
        var reply = await LoadUI.Cover(() => User.DormNetwork.SendGift(character.CharacterFlowID, setGiftID, quantity));
        if (reply is not null && IsInCloseView(character))
        {
            Screen.RefreshRelationshipUI();
            await ReceivePresent(character, setGiftID);
            if (reply.SpoilList is { Count: > 0 } returnGift && IsInCloseView(character)) await SBSendPresentInReturn(character, returnGift);
        }
        if (!IsInCloseView(character)) return;
        Screen.presentGroup.RefreshGiftListUI();
        Screen.ShowPresentGroup(true);
    }

    /// <summary>Plays the reaction of the character to a gift.</summary>
    static async Task ReceivePresent(DormCharacter character, int setGiftID)
    {
        var taste = SabrelPreset.Instance.Find(character.CharacterPresetID)!.TasteOf(ItemsPreset.Instance.Find(setGiftID)!);
        var (state, reaction) = taste switch
        {
            Taste.Liked => (TalkLineState.ReceiveGift_Like, "SGift01"),
            Taste.Disliked => (TalkLineState.ReceiveGift_Hate, "SGift03"),
            _ => (TalkLineState.ReceiveGift_General, "SGift02"),
        };
        character.PlayAnimation(reaction, playForce: true);
        await MainThread.NextFrame();
        Screen.faceSymbol.Show(reaction, character.Personality, seconds: 0.5f);
        await Talks.ReceiveGiftTalk(character.CharacterPresetID, state, 1.5f);
        await WaitUntilIdle(character);
    }

    /// <summary>Plays the animation in which the character gives a gift to the player in return, and opens a dialog with the content of that gift.</summary>
    async Task SBSendPresentInReturn(DormCharacter character, List<Spoil> presentData)
    {
        var (name, hint) = (SabrelPreset.Instance.Find(character.CharacterPresetID)!.name, Tools.GetSystemText(SystemText.ReturnGiftHint));
        Screen.ShowHint((hint.StartsWith('S') ? hint : name + hint) + (IsFirstTimeGive ? "點一下看看。" : ""));
        await MainThread.Delay(1);
        if (IsFirstTimeGive) await WaitForTap(character);
        else await MainThread.Delay(1);
        if (!IsInCloseView(character)) return;
        IsFirstTimeGive = false;
        Screen.ShowHint(null);

        character.PlayAnimation("RGift01");
        await MainThread.Delay(HoldOutTime);
        if (!IsInCloseView(character)) return;
        Screen.ShowReturnPresent(character);
        Screen.faceSymbol.Show("RGift01", character.Personality, seconds: 1);
        await Talks.ReturnGiftTalk(character.CharacterPresetID, 2);
        if (!IsInCloseView(character)) return;
        Screen.returnPresent.ActiveSelf = false;
        Rooms.OpenPopOutUI(Rooms.returnPresentUI, new ReturnPresentUIEventArgs("獲得回禮", $"得到來自{name}的回禮！", presentData));
        await MainThread.Until(() => !IsInCloseView(character) || !Rooms.returnPresentUI.IsVisible());
        await WaitUntilIdle(character);
    }

    /// <summary>Returns true if the close view still shows this character. It is false after the player has left the character or the dormitory.</summary>
    static bool IsInCloseView(DormCharacter character) => character.Exists() && Rooms.Exists() && Rooms.interactUI.CurrentCharacter == character;

    static Task WaitUntilIdle(DormCharacter character) => MainThread.Until(() => !IsInCloseView(character) || character.IsPlayingAnimation("Idle"), MaxAnimationTime);

    static async Task WaitForTap(DormCharacter character)
    {
        var (touches, isTapped) = (Core.GetSystem<DormInputSystem>()!, false);
        touches.AddClickDetect(TouchKey, null, () => isTapped = true);
        await MainThread.Until(() => isTapped || !IsInCloseView(character));
        touches.RemoveClickDetect(TouchKey);
    }
}
