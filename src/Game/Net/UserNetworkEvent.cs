namespace Kelto.Networking;

/// <summary>Events that tell the screens about changes of the player's data. Units, accessories and items are identified by their IDs.</summary>
public sealed class UserNetworkEvent
{
    /// <summary>
    /// Raised when the player has claimed mail attachments. The mail box can open over any screen, so screens that show quantities must update them.
    /// </summary>
    public readonly ActionObserver ResourcesUpdate = new();

    public readonly ActionObserver TeamUpdate = new();
    public readonly ActionObserver<int> ReadyExplore = new();
    public readonly ActionObserver AbandonExplore = new();
    public readonly ActionObserver<int> ClickExplorePoint = new(), ChangeTeamSlot = new(), ChangeCheerUpSkill = new();
    public readonly ActionObserver<long> RemoveSabrel = new(), RemoveAccessory = new(), RemoveItem = new(), UpdateItem = new(), CharacterInfoUpdate = new();
    public readonly ActionObserver BossBattle = new(), UpdatePlayerInfo = new(), UpdateIllustration = new();
    public readonly ActionObserver<long> ChangeSecretary = new();

    /// <summary>Raised before a request that can add new units, so that listeners can record which units the player already has.</summary>
    public readonly ActionObserver Illustration_SB_BeforeGet = new();
    public readonly ActionObserver<int> SkillStrengthenUpdate = new();
    public readonly ActionObserver CharacterReformthenUpdate = new(), CharacterStrengthenUpdate = new();
    public readonly ActionObserver<List<string>> ScrollingTextUpdate = new();

    /// <summary>Raised for each message in the global chat, including the player's own messages.</summary>
    public readonly ActionObserver<string> GlobalChatSaid = new();
    public readonly ActionObserver UpdateErrandRegion = new(), UpdateTopMainUIPlayerCrystal = new();
    public readonly ActionObserver MailBoxHintUpdate = new(), QuestNotifyMarkUpdate = new(), StageMarkUpdate = new();

    /// <summary>Raised when the player's purchases, monthly cards, season pass or purchase rewards have changed.</summary>
    public readonly ActionObserver OffersUpdate = new();
}
