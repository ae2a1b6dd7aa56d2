namespace Kelto;

/// <summary>Something that was paid for, with the store's word for it.</summary>
/// <param name="Receipt">A <see cref="Reciept"/> as a text.</param>
public sealed record StorePurchase(string TransactionID, string ProductID, string Receipt);
