namespace Kelto;

/// <summary>
/// Whether the player has already claimed a reward (<c>Taken</c>), can claim it now (<c>Available</c>), or cannot claim it yet. <c>NoTicket</c> is not used.
/// </summary>
public enum BonusState
{
    Taken, Available, NotAvailable, NoTicket,
}
