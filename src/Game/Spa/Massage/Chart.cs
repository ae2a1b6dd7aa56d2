namespace Kelto.SpaScene;

/// <summary>Aching points of one area of the body.</summary>
public sealed class Chart : Component
{
    /// <summary>Title of the massage screen for this area.</summary>
    [Authored] public string title = "";

    [Authored] public List<AchePointBoneRef> apRefList = [];
}
