namespace Kelto;

/// <summary>A paid purchase.</summary>
/// <param name="Receipt">A <see cref="Reciept"/> as JSON.</param>
public sealed record StorePurchase(string TransactionID, string ProductID, string Receipt);
