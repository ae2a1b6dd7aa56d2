namespace Kelto.SpaScene;

/// <summary>What aches in one area.</summary>
public sealed class Chart : Component
{
    /// <summary>What this is called over the screen.</summary>
    [Authored] public string title = "";

    [Authored] public List<AchePointBoneRef> apRefList = [];
}
