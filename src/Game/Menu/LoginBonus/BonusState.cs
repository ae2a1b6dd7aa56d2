namespace Kelto;

/// <summary>State of a reward that the player receives for a certain day or step.</summary>
public enum BonusState
{
    Taken, Available, NotAvailable, NoTicket,
}
