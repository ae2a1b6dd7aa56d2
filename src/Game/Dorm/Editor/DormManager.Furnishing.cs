namespace Kelto.DormScene;

// For whoever furnishes the room, or tries a piece there.
public sealed partial class DormManager
{
    [Authored] public PlacementPreviewUIControl placementPreviewUI = null!;

    /// <summary>Shows the room from farther off with nobody in the way, or as it is at home.</summary>
    public static void StepBack(bool isFurnishing)
    {
        var camera = Core.GetSystem<DormCamera>()!;
        camera.SwitchCamPos(isFurnishing ? 1 : 0, isFurnishing);
        camera.ResetCamToAnchor(isFurnishing);
        Core.GetSystem<DormCharacterModelSystem>()!.ShowCurrentCharacter(!isFurnishing, !isFurnishing);
    }
}
