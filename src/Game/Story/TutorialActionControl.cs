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

    /// <summary>A battle begins, a wave of it, or its end has come.</summary>
    public void OnBattleStart()
    {
    }

    /// <inheritdoc cref="OnBattleStart"/>
    public void OnEnterWave()
    {
    }

    /// <inheritdoc cref="OnBattleStart"/>
    public void OnWaveEnd()
    {
    }

    /// <summary>An attack begins.</summary>
    public void OnCharacterActing()
    {
    }

    /// <summary>Somebody's turn begins, or she has landed after her attack. The battle waits for what is to be shown then.</summary>
    public void OnRoundStart(Action i_done) => i_done();

    /// <inheritdoc cref="OnRoundStart"/>
    public void OnCharacterFall(Action i_done) => i_done();
}
