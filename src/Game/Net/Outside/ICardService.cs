namespace Kelto;

/// <summary>Service for payments with prepaid cards. It shows its own screens.</summary>
public interface ICardService
{
    /// <param name="authCode">Code that the game server has created for this payment.</param>
    /// <param name="completed">Receives the result: an <see cref="SDKResult"/> as JSON.</param>
    /// <param name="cancelled">Receives the reason as text.</param>
    void StartPayment(bool isSandBox, string authCode, Action<string> completed, Action<string> cancelled);

    void ShowDialog(string title, string text);
}
