namespace Kelto;

[Unbuilt]
public sealed class TutorialActionControl : Component
{
    /// <summary>Hears once whether the next battle was won.</summary>
    public Action<bool>? m_onBattleFinish;

    /// <summary>The player sees the page of a unit.</summary>
    public void OnCharacterInfoUIOpen()
    {
    }

    /// <summary>The player sees her accessories.</summary>
    public void OnAccessoryUIOpen()
    {
    }
}
