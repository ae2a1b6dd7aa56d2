namespace Kelto.MainScene;

/// <summary>The page of one unit.</summary>
[Unbuilt]
public abstract class CharacterToolUIControl : UIControl
{
    public Action? m_onReturnToPrevScene;

    public static CharacterToolUIControl? GetInstance() => null;

    public abstract Task SetSbInfo_Sabrel(long i_sbId, List<long> i_sbIDList, CharacterToolUI.Tab i_tab);

    public abstract Task SetSbInfo_SbPreset(int i_sbPresetId, List<int> i_sbPresetIDList);
}
