namespace Kelto.MainScene;

/// <summary>The map of all stages.</summary>
[Unbuilt]
public abstract class MapUIControl : UIControl
{
    /// <summary>The page of a stage is open.</summary>
    public bool isStageUIActive;

    /// <summary>The stage whose page is open.</summary>
    public StagePreset? StagePreset;

    public static MapUIControl? GetInstance() => null;

    public abstract AudioClip? GetBGM();
}
