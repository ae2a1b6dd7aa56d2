namespace Kelto.DormScene;

/// <summary>Creates the characters in the dormitory room, and those in the list of rooms.</summary>
public sealed partial class DormCharacterModelSystem : IGameSystem
{
    /// <summary>Minimum distance between two standing characters when the room opens, in world units.</summary>
    const float MinDistance = 1;

    /// <summary>
    /// Number of random positions that are compared for each standing character. The one with the greatest sideways distance from the others is used.
    /// </summary>
    const int Candidates = 16;

    /// <summary>
    /// Maximum number of attempts to find furniture for all characters. An attempt can fail, because a character at one item can make another item unusable.
    /// </summary>
    const int MaxAttempts = 16;

    readonly CharacterFactory factory = new();
    readonly SceneObject characterParent = Scenes.FindObject("DormCharacters")!;
    readonly ModelCache<DormCharacter> savedCharacterDict;
    readonly LatestLoad latestRequest = new();
    List<DormCharacter> curCharacterList = [];

    /// <summary>Characters that have a position in the room. A character for which there was not enough space is not in this list.</summary>
    List<DormCharacter> placed = [];

    public DormCharacterModelSystem()
    {
        savedCharacterDict = new(GetDormCharacter);
        savedCharacterDict_Displayed = new(GetDisplayCharacter);
    }

    /// <summary>Returns the residents of the current room.</summary>
    public IReadOnlyList<DormCharacter> GetCurrentCharacters() => curCharacterList;

    /// <summary>Loads the residents of the current room. They are hidden until <see cref="ShowCurrentCharacter"/>.</summary>
    public Task RefreshCurrentCharacters()
    {
        ShowCurrentCharacter(show: false, reset: true);
        return latestRequest.Run(savedCharacterDict.Get(Rooms.CurrentDorm.characterList), characters => curCharacterList = characters);
    }

    /// <summary>Shows or hides the characters.</summary>
    /// <param name="reset">True to give each character a new position and activity when it is shown, and to end its activity when it is hidden.</param>
    public void ShowCurrentCharacter(bool show, bool reset)
    {
        foreach (var character in curCharacterList.Where(static character => character.Exists()))
        {
            if (reset) character.ChangeAIState(DormAIStateID.Idle);
            character.Object.ActiveSelf = show && !reset && placed.Contains(character);
            if (character.IsRunning) character.OnRoomChanged();
        }
        if (!show || !reset) return;
        PlaceCharacters();
        placed = curCharacterList.FindAll(static character => character.IsRunning);
    }

    public void Release()
    {
        latestRequest.Cancel();
        latestDisplayRequest.Cancel();
    }

    /// <summary>
    /// Places the characters: as many as possible at furniture, each at another item. The others stand where they hide nobody. A character without enough space
    /// stays hidden.
    /// </summary>
    void PlaceCharacters()
    {
        var positions = Core.GetSystem<PathFindingSystem>()!.GetReachablePositions();
        if (positions.Count == 0) return;
        var remaining = curCharacterList;
        for (var attempt = 0; attempt < MaxAttempts && remaining.Exists(static character => !character.IsDead); attempt++)
        {
            foreach (var character in curCharacterList)
            {
                if (character.IsRunning) character.ChangeAIState(DormAIStateID.Idle);
                character.Object.ActiveSelf = false;
            }
            remaining = curCharacterList.FindAll(character => !PlaceAtFurniture(character, positions));
        }
        foreach (var character in remaining) PlaceStanding(character, positions);
    }

    static bool PlaceAtFurniture(DormCharacter character, List<Vector3> positions)
    {
        if (character.IsDead) return false;
        character.Object.ActiveSelf = true;
        character.SetTransform(positions[Chance.Between(0, positions.Count)], -Vector3.UnitZ);
        character.AIData.usesFreeFurnitureOnly = true;
        character.Object.ActiveSelf = character.ChangeAIState(DormAIStateID.Interact);
        character.AIData.usesFreeFurnitureOnly = false;
        if (character.CurrentAIState is not AIInteractState interactState) return false;
        interactState.ArriveAtOnce();
        if (Chance.Between(0, 2) == 0) interactState.GreetPlayer();
        LookAtPlayer(character);
        return true;
    }

    /// <summary>Places a standing character, which looks roughly toward the camera.</summary>
    void PlaceStanding(DormCharacter character, List<Vector3> positions)
    {
        var room = Core.GetSystem<InteractSystem>()!;
        var others = curCharacterList.FindAll(static other => other.IsRunning);
        var freePositions = positions.FindAll(position => others.TrueForAll(other => Vector3.Distance(other.Transform.Position with { Y = 0 }, position) >= MinDistance));
        if (freePositions.Count == 0) return;
        var visible = freePositions.FindAll(position => InteractSystem.IsClearlyVisible(position) && !room.HidesFurniture(position));
        if (visible.Count == 0) visible = freePositions;
        var best = Enumerable.Range(0, Candidates).Select(_ => visible[Chance.Between(0, visible.Count)])
            .MaxBy(position => others.Select(other => MathF.Abs(InteractSystem.GetViewX(other.CharacterHead.Position) - InteractSystem.GetViewX(position)))
                .DefaultIfEmpty().Min() - position.Z * InteractSystem.ClosenessWeight);
        character.Object.ActiveSelf = true;
        character.SetTransform(best, Vector3.Transform(Vector3.UnitZ, Angles.ToRotation(new Vector3(0, Chance.Between(100f, 260f), 0))));
        if (character.IsDead) return;
        ((AIIdleState)character.CurrentAIState).GreetPlayer();
        LookAtPlayer(character);
    }

    /// <summary>Makes the character look at the player for the first few seconds.</summary>
    static void LookAtPlayer(DormCharacter character)
    {
        character.LookAt(Camera.Main!.Transform, Chance.Between(4f, 10f));
        // Update the pose at once, because the position of the head is needed to place the next character.
        character.Model.Animator!.Advance(0);
    }

    async Task<DormCharacter?> GetDormCharacter(Sabrel unit)
    {
        if (await InstantiateCharacter(unit, characterParent) is not { } model) return null;
        model.CharacterGameObject.SetLayer(Layers.GetIndex("Sabrel"));
        // Add a collider that receives taps. It is a child of the hips, so that it also fits a sitting or lying character.
        var hips = model.CharacterGameObject.Child("Root/Hips")!;
        hips.Layer = Layers.GetIndex("PromptObject");
        var collider = hips.Add<CapsuleCollider>();
        (collider.Radius, collider.Height, collider.IsTrigger) = (0.24f, 1.5f, true);

        var character = model.CharacterGameObject.Add<DormCharacter>();
        character.Initialize(model, unit);
        return character;
    }

    /// <summary>Creates a hidden model in its clothes for home. Returns null if the model is missing, or if the scene was closed during the load.</summary>
    async Task<CharacterModel?> InstantiateCharacter(Sabrel unit, SceneObject parent)
    {
        var asset = await factory.LoadCharacterCompleteAsset(Tools.GetCurrentSkinAssetMenuName(unit.PresetID, unit.Skin[1], isBattle: false));
        if (asset is null || !parent.Exists() || factory.CreateCharacterModel(asset, asset.Name, isAnimatorOn: true) is not { } model) return null;
        model.CharacterGameObject.Get<CapsuleCollider>()!.DestroyNow();
        model.CharacterGameObject.ActiveSelf = false;
        model.Transform.SetParent(parent.Transform, keepWorld: false);
        model.Animator!.Controller = asset.baseAssetMenu!.dormAnimator;
        foreach (var renderer in model.CharacterGameObject.GetAllBelow<Renderer>(withInactive: true)) renderer.ReceivesShadows = false;
        return model;
    }
}
