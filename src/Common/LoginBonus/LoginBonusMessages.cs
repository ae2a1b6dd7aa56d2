namespace Kelto.Networking;

public class LoginBonusResponseMsg : SnapshotMessage
{
    /// <summary>True if this is the first request on a new day.</summary>
    public bool newBonus;
    public int bonusID;

    /// <summary>Year and month to which <c>daysCount</c> belongs.</summary>
    public int year, month;
    public int daysCount, totalCount;
    public bool IsResetSpaTicket;
    public byte SpaTicketQuantity;
}

/// <summary>Buys the login bonus of missed days. Contains how many days the player pays with items, and how many with crystals.</summary>
public class LoginBonusPurchaseRequest
{
    public int ResignItemTimes, ResignCrystalTimes;
}

public class LoginBonusPurchaseResponse : SnapshotMessage
{
    public int year, month, daysCount, totalCount;
}
