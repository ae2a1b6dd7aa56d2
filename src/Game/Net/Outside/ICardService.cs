namespace Kelto;

/// <summary>Lets the player pay with cards that she has bought in a shop. It has screens of its own.</summary>
public interface ICardService
{
    /// <param name="authCode">What the server has given out for this payment.</param>
    /// <param name="completed">Told how it has gone: an <see cref="SDKResult"/> as a text.</param>
    /// <param name="cancelled">Told why.</param>
    void StartPayment(bool isSandBox, string authCode, Action<string> completed, Action<string> cancelled);

    void ShowDialog(string title, string text);
}
