namespace Kelto;

/// <summary>State of the reward for a certain day or step: the player has claimed it, can claim it now, or cannot claim it yet.</summary>
public enum BonusState
{
    Taken, Available, NotAvailable, NoTicket,
}
