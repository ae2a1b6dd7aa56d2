namespace Kelto;

[Unbuilt]
public sealed class TutorialActionControl : Component
{
    /// <summary>Hears once whether the next battle was won.</summary>
    public Action<bool>? m_onBattleFinish;
}
