namespace Kelto.DormScene;

/// <summary>Shows those who live in the room, and on a stage of their own those whom the list of rooms shows.</summary>
public sealed partial class DormCharacterModelSystem : IGameSystem
{
    /// <summary>How far apart two are put at least.</summary>
    const float Apart = 1;

    /// <summary>Of so many places drawn, each takes the one that is farthest to the side of the others' heads, so that all are seen.</summary>
    const int Draws = 16;

    /// <summary>So often they try to find something to use for each of them: one piece may be hidden by whoever is at another.</summary>
    const int Rounds = 16;

    readonly CharacterFactory factory = new();
    readonly SceneObject characterParent = Scenes.FindObject("DormCharacters")!;
    readonly ModelCache<DormCharacter> savedCharacterDict;
    readonly Latest newest = new();
    List<DormCharacter> curCharacterList = [];

    /// <summary>Those for whom there was room.</summary>
    List<DormCharacter> placed = [];

    public DormCharacterModelSystem()
    {
        savedCharacterDict = new(GetDormCharacter);
        savedCharacterDict_Displayed = new(GetDisplayCharacter);
    }

    /// <summary>Those who live in the room on show.</summary>
    public IReadOnlyList<DormCharacter> GetCurrentCharacters() => curCharacterList;

    /// <summary>Fetches those who live in the room on show. They are hidden until <see cref="ShowCurrentCharacter"/>.</summary>
    public Task RefreshCurrentCharacters()
    {
        ShowCurrentCharacter(show: false, reset: true);
        return newest.Take(savedCharacterDict.Get(Rooms.CurrentDorm.characterList), characters => curCharacterList = characters);
    }

    /// <summary>Shows or hides them.</summary>
    /// <param name="reset">Shown, each gets another place, if there is one; hidden, each ends what she does.</param>
    public void ShowCurrentCharacter(bool show, bool reset)
    {
        foreach (var character in curCharacterList.Where(static character => character != null))
        {
            if (reset) character.ChangeAIState(DormAIStateID.Idle);
            character.Object.ActiveSelf = show && !reset && placed.Contains(character);
            if (character.IsRunning) character.FollowRoom();
        }
        if (!show || !reset) return;
        Spread();
        placed = curCharacterList.FindAll(static character => character.IsRunning);
    }

    public void Release()
    {
        newest.Drop();
        newestDisplayed.Drop();
    }

    /// <summary>
    /// Whoever finds something to use is at it already, each at another piece of furniture. The others stand where they hide nobody, and greet the player;
    /// who finds no room for that stays hidden.
    /// </summary>
    void Spread()
    {
        var places = Core.GetSystem<PathFindingSystem>()!.GetPlaces();
        if (places.Count == 0) return;
        var free = curCharacterList;
        for (var round = 0; round < Rounds && free.Exists(static character => !character.IsDead); round++)
        {
            foreach (var character in curCharacterList)
            {
                if (character.IsRunning) character.ChangeAIState(DormAIStateID.Idle);
                character.Object.ActiveSelf = false;
            }
            free = curCharacterList.FindAll(character => !BeginUse(character, places));
        }
        foreach (var character in free) BeginStanding(character, places);
    }

    static bool BeginUse(DormCharacter character, List<Vector3> places)
    {
        if (character.IsDead) return false;
        character.Object.ActiveSelf = true;
        character.SetTransform(places[Chance.Between(0, places.Count)], -Vector3.UnitZ);
        character.AIData.keepsApart = true;
        character.Object.ActiveSelf = character.ChangeAIState(DormAIStateID.Interact);
        character.AIData.keepsApart = false;
        if (character.CurrentAIState is not AIInteractState use) return false;
        use.BeThere();
        if (Chance.Between(0, 2) == 0) use.Welcome();
        Notice(character);
        return true;
    }

    /// <summary>She looks more or less at the viewer.</summary>
    void BeginStanding(DormCharacter character, List<Vector3> places)
    {
        var room = Core.GetSystem<InteractSystem>()!;
        var others = curCharacterList.FindAll(static other => other.IsRunning);
        var free = places.FindAll(place => others.TrueForAll(other => Vector3.Distance(other.Transform.Position with { Y = 0 }, place) >= Apart));
        if (free.Count == 0) return;
        var seen = free.FindAll(place => InteractSystem.IsSeen(place) && !room.IsInTheWay(place));
        if (seen.Count == 0) seen = free;
        var best = Enumerable.Range(0, Draws).Select(_ => seen[Chance.Between(0, seen.Count)])
            .MaxBy(place => others.Select(other => MathF.Abs(InteractSystem.Across(other.CharacterHead.Position) - InteractSystem.Across(place)))
                .DefaultIfEmpty().Min() - place.Z * InteractSystem.Nearer);
        character.Object.ActiveSelf = true;
        character.SetTransform(best, Vector3.Transform(Vector3.UnitZ, Angles.ToRotation(new Vector3(0, Chance.Between(100f, 260f), 0))));
        if (character.IsDead) return;
        ((AIIdleState)character.CurrentAIState).Welcome();
        Notice(character);
    }

    /// <summary>Whoever comes in is noticed.</summary>
    static void Notice(DormCharacter character)
    {
        character.LookAt(Camera.Main!.Transform, Chance.Between(4f, 10f));
        // Whoever comes next minds where her head lies.
        character.Model.Animator!.Advance(0);
    }

    async Task<DormCharacter?> GetDormCharacter(Sabrel unit)
    {
        if (await InstantiateCharacter(unit, characterParent) is not { } model) return null;
        model.CharacterGameObject.SetLayer(Layers.GetIndex("Sabrel"));
        // What a finger takes hold of. It goes along when she sits or lies.
        var hips = model.CharacterGameObject.Child("Root/Hips")!;
        hips.Layer = Layers.GetIndex("PromptObject");
        var hold = hips.Add<CapsuleCollider>();
        (hold.Radius, hold.Height, hold.IsTrigger) = (0.24f, 1.5f, true);

        var character = model.CharacterGameObject.Add<DormCharacter>();
        character.Live(model, unit);
        return character;
    }

    /// <summary>In the dress that she wears at home, hidden. Null where she has no body, or the scene has ended meanwhile.</summary>
    async Task<CharacterModel?> InstantiateCharacter(Sabrel unit, SceneObject parent, AnimatorController? controller = null)
    {
        var asset = await factory.LoadCharacterCompleteAsset(Tools.GetCurrentSkinAssetMenuName(unit.PresetID, unit.Skin[1], isBattle: false));
        if (asset is null || parent == null || factory.CreateCharacterModel(asset, asset.Name, isAnimatorOn: true) is not { } model) return null;
        model.CharacterGameObject.Get<CapsuleCollider>()!.DestroyNow();
        model.CharacterGameObject.ActiveSelf = false;
        model.Transform.SetParent(parent.Transform, keepWorld: false);
        model.Animator!.Controller = controller ?? asset.baseAssetMenu!.dormAnimator;
        foreach (var shape in model.CharacterGameObject.GetAllBelow<Renderer>(withInactive: true)) shape.ReceivesShadows = false;
        return model;
    }
}
