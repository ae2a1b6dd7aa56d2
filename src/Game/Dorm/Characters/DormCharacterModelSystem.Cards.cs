namespace Kelto.DormScene;

// Residents in the list of rooms. Their models are next to each other, outside the room.
public sealed partial class DormCharacterModelSystem
{
    /// <summary>Personalities, in the order of their values in the animator parameter "Temperament".</summary>
    static readonly string[] personalities = ["Gentle", "Energy", "Natural", "Indifferent", "Arrogant"];

    readonly SceneObject displayedCharParent = Scenes.FindObject("DisplayedCharacters")!;
    readonly ModelCache<DisplayedCharacter> savedCharacterDict_Displayed;
    readonly LatestLoad latestDisplayRequest = new();
    AnimatorController? displayController;

    /// <summary>Displayed characters, from left to right.</summary>
    public List<DisplayedCharacter> curDisplayedCharacterList { get; private set; } = [];

    /// <summary>Loads the characters for the list of rooms. They are hidden until <see cref="ShowCurrentDisplayedCharacter"/>.</summary>
    public Task RefreshDisplayedList(List<long> characterList)
    {
        ClearCurrentDisplayedList();
        return latestDisplayRequest.Run(savedCharacterDict_Displayed.Get(characterList), cards => curDisplayedCharacterList = cards);
    }

    public void ShowCurrentDisplayedCharacter(bool show)
    {
        foreach (var (index, card) in curDisplayedCharacterList.Index())
        {
            card.Transform.SetParent(displayedCharParent.Transform.Children[index], keepWorld: false);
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
        if (await InstantiateCharacter(unit, displayedCharParent) is not { } model) return null;
        model.CharacterGameObject.SetLayer(Layers.GetIndex("3DTo2D"));
        foreach (var shape in model.CharacterGameObject.GetAllBelow<Renderer>(withInactive: true)) shape.CastsShadows = false;
        // The common animations do not fit every skirt. Companions with another one have their own animations for this list.
        var own = "card_" + model.Animator!.Controller!.Name;
        model.Animator.Controller = Assets.Has<AnimatorController>(own) ? await AddressableTools.LoadAssetAsync<AnimatorController>(own) : displayController;
        // The scene was closed during the load.
        if (!displayedCharParent.Exists()) return null;
        model.InitAnimatorKeys();
        model.Animator.SetFloat("Temperament", Array.IndexOf(personalities, SabrelPreset.Instance.Find(unit.PresetID)!.personality));
        var card = model.CharacterGameObject.Add<DisplayedCharacter>();
        card.CharacterFlowID = unit.ID;
        return card;
    }
}
