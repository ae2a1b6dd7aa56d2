namespace Kelto.DormScene;

// Prepares the room for the furniture editor and the purchase preview.
public sealed partial class DormManager
{
    [Authored] public PlacementPreviewUIControl placementPreviewUI = null!;

    /// <summary>Switches between the view for the furniture editor, which is wider and hides the characters, and the normal view.</summary>
    public static void SwitchEditorView(bool isFurnishing)
    {
        var camera = Core.GetSystem<DormCamera>()!;
        camera.SwitchCamPos(isFurnishing ? 1 : 0, isFurnishing);
        camera.ResetCamToAnchor(isFurnishing);
        Core.GetSystem<DormCharacterModelSystem>()!.ShowCurrentCharacter(!isFurnishing, !isFurnishing);
    }
}
