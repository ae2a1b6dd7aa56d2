namespace Kelto.SpaScene;

/// <summary>Aching points of one area.</summary>
public sealed class Chart : Component
{
    /// <summary>Title of the screen.</summary>
    [Authored] public string title = "";

    [Authored] public List<AchePointBoneRef> apRefList = [];
}
