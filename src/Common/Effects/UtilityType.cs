/*
 * Numbers the categories in blocks, so that each decrease has the value of its matching addition
 * plus 5000.
 */
namespace Kelto;

/// <summary>Category of an effect, for icons and sorting.</summary>
public enum UtilityType
{
    Null, HpAddition, AtkAddition, DefAddition, BlcAddition, AgiAddition, DexAddition, CriAddition, WeightAddition,
    CALengthAddition, ExplorationAddition, CAAddition, Hidden = 21, Invincible, DamageTransfer, Unyong, SeeThrough,
    /// <summary>
    /// AtkDecrease is 5002 because AtkAddition is 2; a member inserted in only one block shifts the
    /// later pairs apart.
    /// </summary>
    Immunity, ExperenceAddition, ItemAddition, HpDecrease = 5001, AtkDecrease, DefDecrease, BlcDecrease, AgiDecrease,
    DexDecrease, CriDecrease, WeightDecrease, CALengthDecrease, ExplorationDecrease, CADecrease, Bleeding = 5021,
    Poisoned, Burned,
}
