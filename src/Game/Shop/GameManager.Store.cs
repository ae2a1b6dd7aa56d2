namespace Kelto;

public sealed partial class GameManager
{
    static GameManager() => Loop.Restarted += static () => IAPController = null;

    /// <summary>Sells products for real money. Null until the player first opens the main menus.</summary>
    public static IAPurchasingController? IAPController { get; private set; }

    /// <summary>Creates the controller for purchases with real money.</summary>
    public void InitIapController()
    {
        IAPController = new IAPurchasingController();
        IAPController.Initialized().Forget();
    }
}
