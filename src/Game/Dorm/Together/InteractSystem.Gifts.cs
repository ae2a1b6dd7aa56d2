namespace Kelto.DormScene;

// What is given to somebody, and what she gives back.
public sealed partial class InteractSystem
{
    const string Tap = "ReturnGift";

    /// <summary>The longest that anything here can take; then the player goes on without it.</summary>
    const double MostSeconds = 10;

    /// <summary>When her hands are out, with a present for the player in them.</summary>
    const double HoldsOut = 1;

    /// <summary>What the player gets first is pointed out until she has seen it.</summary>
    public bool IsFirstTimeGive { get; set; } = true;

    static DormTalkSystem Talks => Core.GetSystem<DormTalkSystem>()!;

    static InteractUI Screen => Rooms.interactUI.interactUIView;

    /// <summary>Gives her something. She answers, and may have something for the player, too. Meanwhile nothing else can be given.</summary>
    public async Task ProcessSendPresentAction(int setGiftID, int quantity)
    {
        if (Rooms.interactUI.CurrentCharacter is not { } her) return;
        Screen.ShowPresentGroup(false);
        var reply = await LoadUI.Cover(() => User.DormNetwork.SendGift(her.CharacterFlowID, setGiftID, quantity));
        if (reply is not null && IsWithPlayer(her))
        {
            Screen.RefreshRelationshipUI();
            await ReceivePresent(her, setGiftID);
            if (reply.SpoilList is { Count: > 0 } thanks && IsWithPlayer(her)) await SBSendPresentInReturn(her, thanks);
        }
        if (!IsWithPlayer(her)) return;
        Screen.presentGroup.RefreshGiftListUI();
        Screen.ShowPresentGroup(true);
    }

    /// <summary>Lets her show what she thinks of it.</summary>
    static async Task ReceivePresent(DormCharacter her, int setGiftID)
    {
        var taste = SabrelPreset.Instance.Find(her.CharacterPresetID)!.TasteOf(ItemsPreset.Instance.Find(setGiftID)!);
        var (state, reaction) = taste switch
        {
            Taste.Liked => (TalkLineState.ReceiveGift_Like, "SGift01"),
            Taste.Disliked => (TalkLineState.ReceiveGift_Hate, "SGift03"),
            _ => (TalkLineState.ReceiveGift_General, "SGift02"),
        };
        her.PlayAnimation(reaction, playForce: true);
        await MainThread.NextFrame();
        Screen.faceSymbol.Show(reaction, her.Personality, stays: 0.5f);
        await Talks.ReceiveGiftTalk(her.CharacterPresetID, state, 1.5f);
        await UntilIdle(her);
    }

    /// <summary>She has something for the player: she holds it out, and it is opened.</summary>
    async Task SBSendPresentInReturn(DormCharacter her, List<Spoil> presentData)
    {
        var (name, hint) = (SabrelPreset.Instance.Find(her.CharacterPresetID)!.name, Tools.GetSystemText(SystemText.ReturnGiftHint));
        Screen.ShowHint((hint.StartsWith('S') ? hint : name + hint) + (IsFirstTimeGive ? "點一下看看。" : ""));
        await MainThread.Delay(1);
        if (IsFirstTimeGive) await UntilTapped(her);
        else await MainThread.Delay(1);
        if (!IsWithPlayer(her)) return;
        IsFirstTimeGive = false;
        Screen.ShowHint(null);

        her.PlayAnimation("RGift01");
        await MainThread.Delay(HoldsOut);
        if (!IsWithPlayer(her)) return;
        Screen.HoldOut(her);
        Screen.faceSymbol.Show("RGift01", her.Personality, stays: 1);
        await Talks.ReturnGiftTalk(her.CharacterPresetID, 2);
        if (!IsWithPlayer(her)) return;
        Screen.returnPresent.ActiveSelf = false;
        Rooms.OpenPopOutUI(Rooms.returnPresentUI, new ReturnPresentUIEventArgs("獲得回禮", $"得到來自{name}的回禮！", presentData));
        await MainThread.Until(() => !IsWithPlayer(her) || !Rooms.returnPresentUI.IsVisible());
        await UntilIdle(her);
    }

    /// <summary>Whether the player has not left her meanwhile, or the place.</summary>
    static bool IsWithPlayer(DormCharacter her) => her != null && Rooms != null && Rooms.interactUI.CurrentCharacter == her;

    static Task UntilIdle(DormCharacter her) => MainThread.Until(() => !IsWithPlayer(her) || her.IsPlayingAnimation("Idle"), MostSeconds);

    static async Task UntilTapped(DormCharacter her)
    {
        var (touches, isTapped) = (Core.GetSystem<DormInputSystem>()!, false);
        touches.AddClickDetect(Tap, null, () => isTapped = true);
        await MainThread.Until(() => isTapped || !IsWithPlayer(her));
        touches.RemoveClickDetect(Tap);
    }
}
