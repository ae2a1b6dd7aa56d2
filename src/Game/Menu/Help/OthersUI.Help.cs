namespace Kelto.MainScene;

/// <summary>Opens the help. All screens share one help panel. It moves to the screen that opens it.</summary>
public sealed partial class OthersUI
{
    static HelpUI? helpFrame;

    public static bool IsHelpActive() => helpFrame.Exists() && helpFrame.Object.ActiveInHierarchy;

    /// <summary>Creates the help panel if it does not exist.</summary>
    public static async Task InitializeAsync(SceneObject i_parent)
    {
        if (helpFrame.Exists() || await AddressableTools.LoadAssetAsync<SceneObject>("HelpFrame.prefab") is not { } template)
            return;
        // Another call may have created the panel during the load.
        if (!helpFrame.Exists() && i_parent.Exists()) helpFrame = template.Copy(i_parent).Get<HelpUI>();
    }

    /// <summary>Opens a page of the help above a screen. If the page is null, the start page opens.</summary>
    public static void ShowHelp(SceneObject i_parent, HelpDataGroupPreset? i_preset, Action? i_onClose)
        => Open(i_parent, i_preset, i_onClose).Forget();

    /// <summary>Opens the start page of the help.</summary>
    public static void ShowHelpInit(SceneObject i_parent, Action? i_onClose) => Open(i_parent, null, i_onClose).Forget();

    static async Task Open(SceneObject parent, HelpDataGroupPreset? page, Action? onClose)
    {
        // The panel may have been destroyed together with the last screen that used it.
        await InitializeAsync(parent);
        if (!parent.Exists() || !helpFrame.Exists()) return;
        helpFrame.Open(parent, page, onClose);
        UserNetwork.GetInstance()?.TutorialNetwork.TutorialQuest(TutorialQuestEnum.OpenHelp).Forget();
    }
}
