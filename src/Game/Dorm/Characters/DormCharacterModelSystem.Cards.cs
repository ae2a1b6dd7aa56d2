namespace Kelto.DormScene;

// Those whom the list of rooms shows: side by side on a stage, from fresh to worn out.
public sealed partial class DormCharacterModelSystem
{
    /// <summary>In the order in which their animator knows them.</summary>
    static readonly string[] temperaments = ["Gentle", "Energy", "Natural", "Indifferent", "Arrogant"];

    readonly SceneObject displayedCharParent = Scenes.FindObject("DisplayedCharacters")!;
    readonly ModelCache<DisplayedCharacter> savedCharacterDict_Displayed;
    readonly Latest newestDisplayed = new();
    AnimatorController? displayController;

    /// <summary>In the order of their places.</summary>
    public List<DisplayedCharacter> curDisplayedCharacterList { get; private set; } = [];

    /// <summary>Hides those on the stage, and fetches these. They are hidden until <see cref="ShowCurrentDisplayedCharacter"/>.</summary>
    public Task RefreshDisplayedList(List<long> characterList)
    {
        ClearCurrentDisplayedList();
        return newestDisplayed.Take(savedCharacterDict_Displayed.Get(characterList), cards => curDisplayedCharacterList = cards);
    }

    public void ShowCurrentDisplayedCharacter(bool show)
    {
        foreach (var (place, card) in curDisplayedCharacterList.Index())
        {
            card.Transform.SetParent(displayedCharParent.Transform.Children[place], keepWorld: false);
            card.Object.ActiveSelf = show;
        }
    }

    public void ClearCurrentDisplayedList()
    {
        ShowCurrentDisplayedCharacter(show: false);
        curDisplayedCharacterList = [];
    }

    async Task<DisplayedCharacter?> GetDisplayCharacter(Sabrel unit)
    {
        displayController ??= await AddressableTools.LoadAssetAsync<AnimatorController>("DisplayedCharacterAnimator.controller");
        if (await InstantiateCharacter(unit, displayedCharParent, displayController) is not { } model) return null;
        model.CharacterGameObject.SetLayer(Layers.GetIndex("3DTo2D"));
        foreach (var shape in model.CharacterGameObject.GetAllBelow<Renderer>(withInactive: true)) shape.CastsShadows = false;
        model.InitAnimatorKeys();
        model.Animator!.SetFloat("Temperament", Array.IndexOf(temperaments, SabrelPreset.Instance.Find(unit.PresetID)!.personality));
        var card = model.CharacterGameObject.Add<DisplayedCharacter>();
        card.CharacterFlowID = unit.ID;
        return card;
    }
}
