using Kelto.Networking;

namespace Kelto.MainScene;

/// <summary>Shows who has come: one, or ten at a time.</summary>
public sealed class GachaResultUI : Component
{
    const int Rare = 4;
    const float SecondsApart = 0.05f;

    /// <summary>How long the sounds of those with four and with five stars let one wait for them.</summary>
    const float RareSeconds = 0.45f, RarestSeconds = 0.9f;
    const float FlashSeconds = 0.4f, Brightness = 0.7f, FallSeconds = 0.2f;

    [Authored] public Button closeBtn = null!;
    [Authored] public GachaResultItem[] GachaResultItem = null!;
    [Authored] public GachaResultItem GachaSingleResult = null!;

    /// <summary>Lies behind all cards and takes their lights.</summary>
    [Authored] public SceneObject lights = null!;
    [Authored] public AudioClip rareSound = null!, rarestSound = null!;

    /// <summary>Goes over the whole screen when somebody with five stars has come.</summary>
    [Authored] public Image flash = null!;

    Action? closeAction;
    ForgingResult[] waiting = [];

    public void Init()
    {
        closeBtn.Clicked = CloseBtnClick;
        foreach (var card in GachaResultItem) card.gachaLight.Transform.SetParent(lights.Transform);
    }

    /// <summary>Reveals rewards, and after them shows who has come.</summary>
    /// <param name="seen">Runs when the player has seen everything.</param>
    public void Reveal(List<Spoil> rewards, Action? seen)
    {
        var units = User.SabrelNetwork.SabrelDict.Values.ToLookup(static unit => unit.PresetID, static unit => (int)unit.Limit);
        ForgingResult[] results = [.. rewards.Where(static reward => reward.spoilType == SpoilType.Sabrel)
            .SelectMany(reward => Enumerable.Repeat(new ForgingResult { SBID = reward.spoilID, Status = units[reward.spoilID].FirstOrDefault() }, reward.quantity))];
        Dialogs.SetNeedCharacterAnimationBool(results.Length > 0);
        Dialogs.OpenSpoilUI(rewards, results.Length == 0 ? seen : () =>
        {
            setCloseAction(seen);
            SetInfo(results, null).Forget();
        }, SpoilUI.SpoilGetType.Drop);
    }

    /// <param name="i_done">Runs when the first of them can be seen.</param>
    public async Task SetInfo(ForgingResult[] _forgingResults, Action? i_done)
    {
        await Fill(_forgingResults);
        if (IsDestroyed) return;
        Present();
        i_done?.Invoke();
    }

    /// <summary>Makes the cards ready, which takes a moment. Then they can be presented at once.</summary>
    public Task Fill(ForgingResult[] results)
    {
        CloseAllResults();
        GachaResultItem[] cards = results.Length == 1 ? [GachaSingleResult] : GachaResultItem;
        waiting = [.. results.Skip(cards.Length)];
        return Task.WhenAll(cards.Zip(results, static (card, result) => card.Show(result)));
    }

    /// <summary>Most of them fall in quickly. Then whoever is rare comes on a beat of her own, the rarest last.</summary>
    public void Present()
    {
        Enable(true);
        if (GachaSingleResult.Object.ActiveSelf) GachaSingleResult.Drop(0, delay: 0);
        var delay = 0f;
        foreach (var (i, card) in GachaResultItem.Where(static card => card.Object.ActiveSelf).OrderBy(static card => Math.Max(card.Rarity, Rare - 1)).Index())
        {
            if (card.Rarity >= Rare)
            {
                var isRarest = card.Rarity > Rare;
                new Sequence().Pause(delay).Call(() => AudioController.Instance?.PlaySE(isRarest ? rarestSound : rareSound)).For(this);
                delay += isRarest ? RarestSeconds : RareSeconds;
                if (isRarest) new Sequence().Pause(delay + FallSeconds).Call(Flash).For(this);
            }
            card.Drop(i, delay);
            delay += SecondsApart;
        }
    }

    void Flash()
    {
        flash.Alpha = Brightness;
        flash.FadeTo(0, FlashSeconds);
    }

    /// <param name="action">Runs when the player has seen all of them.</param>
    public void setCloseAction(Action? action) => closeAction = action;

    public void CloseAllResults()
    {
        foreach (var card in GachaResultItem) card.Hide();
        GachaSingleResult.Hide();
    }

    public void Enable(bool enable) => Object.ActiveSelf = enable;

    public void CloseBtnClick()
    {
        Tweens.Stop(this);
        if (waiting.Length > 0)
        {
            SetInfo(waiting, null).Forget();
            return;
        }
        CloseAllResults();
        closeAction?.Invoke();
        Enable(false);
    }
}
