namespace Kelto.Networking;

/// <summary>What the screens can listen to. Units, accessories and items are told by their keys.</summary>
public sealed class UserNetworkEvent
{
    /// <summary>Letters, which can be opened anywhere, have brought something. Whatever counts it below them has to look again.</summary>
    public readonly ActionObserver ResourcesUpdate = new();

    public readonly ActionObserver TeamUpdate = new();
    public readonly ActionObserver<int> ReadyExplore = new();
    public readonly ActionObserver AbandonExplore = new();
    public readonly ActionObserver<int> ClickExplorePoint = new(), ChangeTeamSlot = new(), ChangeCheerUpSkill = new();
    public readonly ActionObserver<long> RemoveSabrel = new(), RemoveAccessory = new(), RemoveItem = new(), UpdateItem = new(), CharacterInfoUpdate = new();
    public readonly ActionObserver BossBattle = new(), UpdatePlayerInfo = new(), UpdateIllustration = new();
    public readonly ActionObserver<long> ChangeSecretary = new();

    /// <summary>Units may be about to come in.</summary>
    public readonly ActionObserver Illustration_SB_BeforeGet = new();
    public readonly ActionObserver<int> SkillStrengthenUpdate = new();
    public readonly ActionObserver CharacterReformthenUpdate = new(), CharacterStrengthenUpdate = new();
    public readonly ActionObserver<List<string>> ScrollingTextUpdate = new();

    /// <summary>Somebody, perhaps the player herself, has said something to everybody.</summary>
    public readonly ActionObserver<string> GlobalChatSaid = new();
    public readonly ActionObserver UpdateErrandRegion = new(), UpdateTopMainUIPlayerCrystal = new();
    public readonly ActionObserver MailBoxHintUpdate = new(), QuestNotifyMarkUpdate = new(), StageMarkUpdate = new();

    /// <summary>The player has bought something, or has got what comes of it.</summary>
    public readonly ActionObserver OffersUpdate = new();
}
