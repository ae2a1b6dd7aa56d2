namespace Kelto;

/// <summary>Units that receive an effect.</summary>
public enum TargetType
{
    Self, Selected, AllAlly, AllFriend, AllEnemy, All, Attacker, Underers,
}
