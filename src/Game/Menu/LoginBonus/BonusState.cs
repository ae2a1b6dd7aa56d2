namespace Kelto;

/// <summary>How it stands with what is given step by step, day by day.</summary>
public enum BonusState
{
    Taken, Available, NotAvailable, NoTicket,
}
