namespace Kelto;

/// <summary>
/// State of the reward for one day or step: the player has claimed it, can claim it now, or cannot claim it yet. <c>NoTicket</c> is not used.
/// </summary>
public enum BonusState
{
    Taken, Available, NotAvailable, NoTicket,
}
