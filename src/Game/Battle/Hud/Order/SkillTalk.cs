namespace Kelto.BattleScene;

/// <summary>The bubble in which somebody calls out her skill.</summary>
public sealed class SkillTalk : Component
{
    const float SwellSeconds = 0.15f, SettleSeconds = 0.1f, Swollen = 1.5f, Small = 0.5f;

    [Authored] public Text text = null!;
    [Authored] public TextContentFitter fitter = null!;

    /// <summary>The call of an ultimate is only beginning.</summary>
    public bool IsOpening { get; private set; }

    /// <summary>Stays until it is closed.</summary>
    public void OpenUltimate(string words)
    {
        Say(words);
        IsOpening = true;
        new Sequence().Append(Transform.ScaleTo(Swollen, SwellSeconds)).Append(Transform.ScaleTo(1, SettleSeconds)).Call(() => IsOpening = false).For(Transform);
    }

    /// <param name="seconds">How long it stays.</param>
    public void OpenWeapon(string words, float seconds)
    {
        Say(words);
        new Sequence().Append(Transform.ScaleTo(new Vector3(Swollen, Small, 1), SwellSeconds))
            .Append(Transform.ScaleTo(new Vector3(1, Swollen, 1), SwellSeconds)).Append(Transform.ScaleTo(1, SettleSeconds))
            .Pause(seconds).Call(Close).For(Transform);
    }

    public void Close()
    {
        Tweens.Stop(Transform);
        IsOpening = false;
        Object.ActiveSelf = false;
        Transform.LocalScale = Vector3.One;
    }

    /// <summary>As above, but it is seen to go.</summary>
    public void Shrink()
    {
        if (!Object.ActiveSelf) return;
        Tweens.Stop(Transform);
        IsOpening = false;
        Transform.LocalScale = Vector3.One;
        new Sequence().Append(Transform.ScaleTo(Swollen, SwellSeconds)).Append(Transform.ScaleTo(0, SettleSeconds)).Call(Close).For(Transform);
    }

    void Say(string words)
    {
        Close();
        text.Value = words;
        Object.ActiveSelf = true;
        fitter.Fit();
        Transform.LocalScale = new Vector3(Small, Small, 1);
    }
}
