namespace Kelto.MainScene;

// Windows and animations for the growth of a unit.
public sealed partial class CharacterToolUI
{
    [Authored] public GrowthCeremony levelCeremony = null!, skillCeremony = null!, reformCeremony = null!, fusionCeremony = null!;

    /// <summary>Windows that the growth tabs open over the whole screen.</summary>
    [Authored] public GrowthWindow window = null!;
    [Authored] public GrowthResult result = null!;
    [Authored] public ReformContentUI reformContent = null!;
    [Authored] public SoulStoneSelectionUI stonePicker = null!;

    GrowthCeremony[] ceremonies = [];

    /// <summary>Returns one step of the unit's reform, which is a series of permanent upgrades. The first step has the number 1.</summary>
    public ReformStep GetReformStep(int number) => panel.GetBelow<ReformUI>(withInactive: true)!.steps[number - 1];

    partial void PrepareGrowth()
    {
        ceremonies = [levelCeremony, skillCeremony, reformCeremony, fusionCeremony];
        foreach (var ceremony in ceremonies) (ceremony.Portrait, ceremony.PageBackground) = (picture, m_backGroundImg);
    }

    partial void EndGrowth()
    {
        reformContent.Object.ActiveSelf = stonePicker.Object.ActiveSelf = window.Object.ActiveSelf = result.Object.ActiveSelf = false;
        foreach (var ceremony in ceremonies) ceremony.Stop();
    }
}
