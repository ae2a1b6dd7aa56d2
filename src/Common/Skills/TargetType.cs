namespace Kelto;

/// <summary>Who receives an effect.</summary>
public enum TargetType
{
    Self, Selected, AllAlly, AllFriend, AllEnemy, All, Attacker, Underers,
}
