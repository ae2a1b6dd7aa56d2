namespace Kelto.Networking;

public class LoginBonusResponseMsg : SnapshotMessage
{
    /// <summary>Whether this was the first look on a new day.</summary>
    public bool newBonus;
    public int bonusID;

    /// <summary>The month that <c>daysCount</c> belongs to.</summary>
    public int year, month;
    public int daysCount, totalCount;
    public bool IsResetSpaTicket;
    public byte SpaTicketQuantity;
}

/// <summary>Makes up for missed days, some with items and some with crystals.</summary>
public class LoginBonusPurchaseRequest
{
    public int ResignItemTimes, ResignCrystalTimes;
}

public class LoginBonusPurchaseResponse : SnapshotMessage
{
    public int year, month, daysCount, totalCount;
}
