/*
 * Forms one part of the four-part key by which TalkLinePreset finds lines; a row that sets no
 * occasion gets Null, the default value.
 */
namespace Kelto;

/// <summary>The occasion on which a unit speaks.</summary>
public enum TalkLineState
{
    Null, Win, Lose, Stand, StandShow, Touch, Pock, ReceiveGift_Like, ReceiveGift_General, ReceiveGift_Hate, SendGift,
    Marry, Attack, UltimateSkill, Formation, OnHurt, Injured, Retreat, Dead, MVP, SpoilGet, StageStart, ExploreDone,
    ErrandStart, ErrandDone, SpaStart, SpaReaction, SpaDone, NewMail, StrengthenDone, RepairDone, SeikoStart,
    EquipAccessory, SelectCharacter, BattleStart, SearchEnemy, AdvanceMap,
}
