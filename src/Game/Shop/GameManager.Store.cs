namespace Kelto;

public sealed partial class GameManager
{
    static GameManager() => Loop.Restarted += static () => IAPController = null;

    /// <summary>Null before the player first comes to the main menus.</summary>
    public static IAPurchasingController? IAPController { get; private set; }

    /// <summary>Opens the way to the store.</summary>
    public void InitIapController()
    {
        IAPController = new IAPurchasingController();
        IAPController.Initialized().Forget();
    }
}
