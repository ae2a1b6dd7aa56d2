namespace Kelto.MainScene;

/// <summary>A level of the battle pass, displayed as a milestone on a road, with its free and paid rewards.</summary>
public sealed class BattlePassUI_Item : Component
{
    [Authored] public Text m_title = null!;
    [Authored] public Image reachedRoad = null!;
    [Authored] public SceneObject reachedMark = null!;

    /// <summary>Icons of the rewards. The first one is the free reward.</summary>
    [Authored] public IconUI[] m_iconUIArray = [];
    [Authored] public SceneObject[] m_CheckmarkImagArray = [];

    /// <summary>Parent of the paid rewards. It becomes smaller if there are many of them.</summary>
    [Authored] public Transform extras = null!;
    [Authored] public PassMist m_greyOut_normal = null!, m_greyOut_extra = null!;

    /// <param name="animationOrder">Position of this level in the unlock animation, counted from 0; null shows the level without animation.</param>
    public void SetInfo(BattlePassItemInfo info, Pass pass, int? animationOrder)
    {
        var (level, isReached) = (info.Row.level, info.Row.level <= pass.Level);
        m_title.Value = $"{level}";
        reachedMark.ActiveSelf = isReached;
        reachedRoad.FillAmount = !isReached ? 0 : level < pass.Level ? 1 : 0.5f;
        foreach (var (index, icon) in m_iconUIArray.Index())
        {
            icon.Object.ActiveSelf = index < info.Icons.Count;
            if (index < info.Icons.Count) icon.SetInfo(info.Icons[index]);
            m_CheckmarkImagArray[index].ActiveSelf = level <= (index == 0 ? pass.NormalReceivedLevel : pass.ExtraReceivedLevel);
        }
        extras.LocalScale = new Vector3(info.Icons.Count switch { <= 2 => 1, 3 => 0.92f, _ => 0.74f });
        m_greyOut_normal.SetCovered(!isReached, animationOrder);
        m_greyOut_extra.SetCovered(!isReached || !pass.UnlockExtra, animationOrder);
    }
}
