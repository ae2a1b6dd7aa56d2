using Kelto.Networking;

namespace Kelto.MainScene;

/// <summary>Shows the units that the player has received at random in the workshop: one or ten at a time.</summary>
public sealed class GachaResultUI : Component
{
    const int Rare = 4;
    const float SecondsBetweenCards = 0.05f;

    /// <summary>Time from the sound of a unit with four stars to its card, in seconds.</summary>
    const float RareSeconds = 0.45f;

    /// <summary>Time from the sound of a unit with five stars to its card, in seconds.</summary>
    const float RarestSeconds = 0.9f;
    const float FlashSeconds = 0.4f, Brightness = 0.7f, FallSeconds = 0.2f;

    [Authored] public Button closeBtn = null!;
    [Authored] public GachaResultItem[] GachaResultItem = null!;
    [Authored] public GachaResultItem GachaSingleResult = null!;

    /// <summary>Parent of the lights. They lie behind all cards.</summary>
    [Authored] public SceneObject lights = null!;
    [Authored] public AudioClip rareSound = null!, rarestSound = null!;

    /// <summary>White picture over the whole screen. It flashes for a unit with five stars.</summary>
    [Authored] public Image flash = null!;

    Action? closeAction;
    ForgingResult[] remainingResults = [];

    public void Init()
    {
        closeBtn.Clicked = CloseBtnClick;
        foreach (var card in GachaResultItem) card.gachaLight.Transform.SetParent(lights.Transform);
    }

    /// <summary>Presents rewards, then the cards of the units among them.</summary>
    /// <param name="closed">Runs when the player has closed everything.</param>
    public void ShowRewards(List<Spoil> rewards, Action? closed)
    {
        var units = User.SabrelNetwork.SabrelDict.Values.ToLookup(static unit => unit.PresetID, static unit => (int)unit.Limit);
        ForgingResult[] results = [.. rewards.Where(static reward => reward.spoilType == SpoilType.Sabrel)
            .SelectMany(reward => Enumerable.Repeat(new ForgingResult { SBID = reward.spoilID, Status = units[reward.spoilID].FirstOrDefault() }, reward.quantity))];
        Dialogs.SetNeedCharacterAnimationBool(results.Length > 0);
        Dialogs.OpenSpoilUI(rewards, results.Length == 0 ? closed : () =>
        {
            setCloseAction(closed);
            SetInfo(results, null).Forget();
        }, SpoilUI.SpoilGetType.Drop);
    }

    /// <param name="i_done">Runs when the first cards are visible.</param>
    public async Task SetInfo(ForgingResult[] _forgingResults, Action? i_done)
    {
        await LoadCards(_forgingResults);
        if (IsDestroyed) return;
        ShowCards();
        i_done?.Invoke();
    }

    /// <summary>Loads the cards. <see cref="ShowCards"/> then shows them without delay.</summary>
    public Task LoadCards(ForgingResult[] results)
    {
        CloseAllResults();
        GachaResultItem[] cards = results.Length == 1 ? [GachaSingleResult] : GachaResultItem;
        remainingResults = [.. results.Skip(cards.Length)];
        return Task.WhenAll(cards.Zip(results, static (card, result) => card.Show(result)));
    }

    /// <summary>Shows the cards: first the common ones in quick succession, then each rare one with its own sound, the rarest last.</summary>
    public void ShowCards()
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
            delay += SecondsBetweenCards;
        }
    }

    void Flash()
    {
        flash.Alpha = Brightness;
        flash.FadeTo(0, FlashSeconds);
    }

    /// <param name="action">Runs when the player has closed the last card.</param>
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
        if (remainingResults.Length > 0)
        {
            SetInfo(remainingResults, null).Forget();
            return;
        }
        CloseAllResults();
        closeAction?.Invoke();
        Enable(false);
    }
}
