namespace Kelto.MainScene;

/// <summary>The help, which every screen opens from here. There is one panel, which lies over whoever has asked for it last.</summary>
public sealed partial class OthersUI
{
    static HelpUI? helpFrame;

    public static bool IsHelpActive() => helpFrame != null && helpFrame.Object.ActiveInHierarchy;

    /// <summary>Makes the panel, if there is none.</summary>
    public static async Task InitializeAsync(SceneObject i_parent)
    {
        if (helpFrame != null || await AddressableTools.LoadAssetAsync<SceneObject>("HelpFrame.prefab") is not { } template)
            return;
        // Another call may have been quicker.
        if (helpFrame == null && i_parent != null) helpFrame = template.Copy(i_parent).Get<HelpUI>();
    }

    /// <summary>Opens a page of the help, which a screen finds by its name.</summary>
    public static void ShowHelp(SceneObject i_parent, HelpDataGroupPreset? i_preset, Action? i_onClose)
        => Open(i_parent, i_preset, i_onClose).Forget();

    /// <summary>Opens the help at its beginning.</summary>
    public static void ShowHelpInit(SceneObject i_parent, Action? i_onClose) => Open(i_parent, null, i_onClose).Forget();

    static async Task Open(SceneObject parent, HelpDataGroupPreset? page, Action? onClose)
    {
        // The last screen that had it may have taken it along.
        await InitializeAsync(parent);
        if (parent == null || helpFrame == null) return;
        helpFrame.Open(parent, page, onClose);
        UserNetwork.GetInstance()?.TutorialNetwork.TutorialQuest(TutorialQuestEnum.OpenHelp).Forget();
    }
}
