using Kelto.Networking;

namespace Kelto.MainScene;

/// <summary>Shows the accessories that the player has received from a workshop draw: a single card, or ten cards that appear one after the other.</summary>
public sealed class SeikoResultUI : Component
{
    const int Ten = 10;

    [Authored] public SceneObject OneRoot = null!, TenRoot = null!;
    [Authored] public Button closeBtn = null!;
    [Authored] public GachaSeikoResultItem[] TenSeikoResultItem = null!;
    [Authored] public GachaSeikoResultItem OneSeikoResultItem = null!;

    /// <summary>Attributes of the new accessory. They are only filled if the player has received a single one.</summary>
    [Authored] public InfoBoxBasicUI details = null!;

    /// <summary>Parent of the lights of all ten cards. It is behind the cards, so that no light covers a card.</summary>
    [Authored] public SceneObject lights = null!;

    /// <summary>The time between two cards is the sum of <c>duration</c> and <c>delay</c>, in seconds.</summary>
    [Authored(Optional = true)] public float duration = 0.05f, delay = 0.03f;

    int currentIndex;

    /// <param name="i_doneLoadingAction">Runs after all cards are loaded, just before they appear.</param>
    public Task SetInfo(Accessory[] _seikoResults, Action? i_doneLoadingAction)
        => LoadUI.Cover(() => Fill([.. _seikoResults.Select(static accessory => accessory.PresetID)], i_doneLoadingAction));

    public Task SetInfoPreset(AccessoryPreset[] _seikoResults) => Fill([.. _seikoResults.Select(static row => row.ID)], null);

    public void ShowNextImage()
    {
        if (currentIndex >= Ten) return;
        TenSeikoResultItem[currentIndex].Appear(currentIndex);
        currentIndex++;
        new Sequence().Pause(delay + duration).Call(ShowNextImage).For(this);
    }

    public void Enable(bool enable) => Object.ActiveSelf = enable;

    public void CloseBtnClick()
    {
        Tweens.Stop(this);
        HideCards();
        Enable(false);
    }

    protected override void OnCreated()
    {
        closeBtn.Clicked = CloseBtnClick;
        foreach (var card in TenSeikoResultItem) card.light.Transform.SetParent(lights.Transform);
    }

    async Task Fill(int[] presets, Action? done)
    {
        Tweens.Stop(this);
        HideCards();
        currentIndex = 0;
        var areTen = presets.Length == Ten;
        (OneRoot.ActiveSelf, TenRoot.ActiveSelf) = (!areTen, areTen);
        foreach (var (i, preset) in presets.Index())
        {
            await (areTen ? TenSeikoResultItem[i] : OneSeikoResultItem).UpdateAllState(preset);
            if (!areTen) ShowDetails(preset);
        }
        if (IsDestroyed) return;
        done?.Invoke();
        Enable(true);
        if (areTen) ShowNextImage();
        else OneSeikoResultItem.Appear(0);
    }

    void ShowDetails(int preset)
    {
        var made = new Accessory { PresetID = preset };
        made.SetAttribute(sbPresetID: 0);
        details.SetupUI(made, sbID: 0);
    }

    void HideCards()
    {
        foreach (var card in TenSeikoResultItem) card.Hide();
        OneSeikoResultItem.Hide();
    }
}
