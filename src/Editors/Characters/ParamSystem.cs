using Kelto.AssetMenu;
using Newtonsoft.Json;

namespace RTE.CharacterEditor;

/// <summary>The character that is open in the editor: its data with all unsaved changes, its model, and the keyframes of its animations.</summary>
/// <param name="place">Parent object of the model.</param>
public sealed partial class ParamSystem(SceneObject place)
{
    readonly CharacterFactory factory = new();
    readonly LatestLoad latest = new();
    readonly Dictionary<AnimatorState, MotionKeys> motions = [];
    Dictionary<string, string> storedLooks = [];
    string route = "";

    public KnownLook? Look { get; private set; }

    /// <summary>Saved data of the character when it was opened. Another tool may have saved other data since then.</summary>
    internal (CharacterCompleteAssetMenu? Battle, CharacterCompleteAssetMenu? Home) Opened { get; private set; }

    /// <summary>Entry in the list of characters when the character was opened; null for a new character.</summary>
    internal CharacterLine? OpenedLine { get; private set; }

    /// <summary>Data of the open character; null if none is open. This is a copy that the editor can change. It also contains the dormitory animator.</summary>
    public CharacterCompleteAssetMenu? CurrentCompleteAM { get; private set; }

    public CharacterBaseAssetMenu? CurrentBaseAM => CurrentCompleteAM?.baseAssetMenu;

    public CharacterRouteAssetMenu? CurrentRouteAM => CurrentBaseAM?.routeAssetMenu;

    public CharacterModel? CurrentCharacter { get; private set; }

    public SceneObject? CurrentCharacterInstance => CurrentCharacter?.CharacterGameObject.OrNull();

    /// <summary>True if the character is displayed as in battles, false if it is displayed as in the dormitory.</summary>
    public bool IsBattle { get; private set; } = true;

    public AnimatorController? CurrentAnimator => IsBattle ? CurrentBaseAM?.battleAnimator : CurrentBaseAM?.dormAnimator;

    /// <summary>
    /// Unsaved changes to the character's entry in the list of characters, by the name of the attribute. Null resets an attribute to its default value.
    /// </summary>
    public Dictionary<string, string?> Said { get; } = [];

    /// <summary>Changed softness (0 to 1) of hair and clothes, by the name of the joint.</summary>
    public Dictionary<string, float> Loosened { get; } = [];

    public bool IsRouteChanged => CurrentRouteAM is { } now && Write(now) != route;

    public IEnumerable<MotionKeys> ChangedMotions(AnimatorController? of)
        => of?.Layers.SelectMany(static layer => layer.States).Select(motions.GetValueOrDefault).OfType<MotionKeys>().Where(static motion => motion.Changes.Any()) ?? [];

    public bool HasChanges { get; private set; }

    /// <summary>Called after the model was rebuilt or removed.</summary>
    public Action? Rebuilt { get; set; }

    /// <summary>Updates <see cref="HasChanges"/>. Must be called after every change.</summary>
    public void MarkChanged()
    {
        ForgetRestoredLooks();
        HasChanges = Said.Count > 0 || Loosened.Count > 0 || IsRouteChanged || motions.Values.Any(static motion => motion.Changes.Any());
    }

    /// <summary>Opens a character. Returns false if the character has no data, or if another one was requested during the load.</summary>
    /// <param name="keepsChanges">True for an automatic reload. If the author changes something during the load, the loaded data is then ignored.</param>
    public async Task<bool> SetCurrentCharacter(KnownLook look, bool keepsChanges = false)
    {
        var isTaken = false;
        await latest.Run(Read(look), found =>
        {
            // Leave the input field first, so that typed text still changes the previous character and not the new one.
            InputField.Focused.OrNull()?.Leave();
            if (!keepsChanges || !HasChanges) isTaken = Take(look, found.Battle, found.Home);
        });
        return isTaken;
    }

    bool Take(KnownLook look, CharacterCompleteAssetMenu? asset, CharacterCompleteAssetMenu? home)
    {
        if (asset?.baseAssetMenu is not { } own) return false;
        Release();
        (Look, Opened) = (look, (asset, home));
        ReadLine();
        CurrentCompleteAM = RecordCopy.Of(asset);
        CurrentCompleteAM.baseAssetMenu = RecordCopy.Of(own);
        CurrentBaseAM!.dormAnimator = home?.baseAssetMenu?.dormAnimator;
        CurrentBaseAM.routeAssetMenu = Copy(own.routeAssetMenu);
        route = Write(CurrentRouteAM);
        storedLooks = ReadLooks();
        InstantiateCharacter();
        return true;
    }

    /// <summary>Returns true if the saved character has changed since it was opened. A new character has no file that could change.</summary>
    public async Task<bool> IsOutdated() => Look is { NewFigure: null } && await ReadSaved() != Opened;

    /// <summary>Loads the data that is saved for the open character now.</summary>
    internal Task<(CharacterCompleteAssetMenu? Battle, CharacterCompleteAssetMenu? Home)> ReadSaved() => Read(Look!);

    /// <summary>Closes the character and discards all unsaved changes.</summary>
    public void Release()
    {
        latest.Cancel();
        CurrentCharacterInstance?.DestroyNow();
        (Look, CurrentCompleteAM, CurrentCharacter, HasChanges, storedLooks) = (null, null, null, false, []);
        motions.Clear();
        Said.Clear();
        Loosened.Clear();
        Rebuilt?.Invoke();
    }

    /// <summary>Rebuilds the model from the current data.</summary>
    public void InstantiateCharacter()
    {
        CurrentCharacterInstance?.DestroyNow();
        CurrentCharacter = factory.CreateCharacterModel(CurrentCompleteAM, Look!.Key, isAnimatorOn: true);
        if (CurrentCharacter is not { } made) return;
        made.CharacterGameObject.Transform.SetParent(place.Transform, keepWorld: false);
        made.CharacterGameObject.SetLayer(Layers.GetIndex("Sabrel"));
        RefreshCollider();
        foreach (var bone in Springs)
            if (Loosened.TryGetValue(bone.Root!.Name, out var softness)) bone.Softness = softness;
        SetupCurrentRTAnimator(IsBattle);
        Rebuilt?.Invoke();
    }

    public void RefreshCollider()
    {
        var (solid, room) = (CurrentCharacterInstance!.GetOrAdd<CylinderBattleCollider>(), CurrentBaseAM!.cylinderCollider);
        (solid.center, solid.radius, solid.height) = (room.center, room.radius, room.height);
    }

    /// <summary>Switches between the battle animator and the dormitory animator. In the dormitory, the weapons are hidden.</summary>
    public void SetupCurrentRTAnimator(bool isBattle)
    {
        IsBattle = isBattle;
        CurrentCharacter?.Animator?.Controller = CurrentAnimator;
        foreach (var weapon in (SceneObject?[])[CurrentCharacter?.LeftWeaponGameObject, CurrentCharacter?.RightWeaponGameObject])
            weapon?.ActiveSelf = isBattle;
    }

    public MotionKeys GetKeys(AnimatorState state) => motions.TryGetValue(state, out var known) ? known : motions[state] = new MotionKeys(state);

    /// <summary>Copies the keyframes of another character, for all animations that both characters have. Returns the number of these animations.</summary>
    /// <param name="kind">Kind of keyframes to copy; null for all kinds.</param>
    public async Task<int> CopyKeys(KnownLook other, KeyKind? kind)
    {
        var count = 0;
        await Give(Load(IsBattle ? other.Key : HomeOf(other)), asset =>
        {
            var theirs = IsBattle ? asset?.baseAssetMenu?.battleAnimator : asset?.baseAssetMenu?.dormAnimator;
            foreach (var state in CurrentAnimator?.Layers[0].States ?? [])
            {
                if (theirs?.Layers[0].Find(state.Name) is not { } source) continue;
                GetKeys(state).TakeOver(new MotionKeys(source), kind);
                count++;
            }
            MarkChanged();
        });
        return count;
    }

    /// <summary>Returns the battle animator with all unsaved keyframes, for the attack preview; null if the character has no battle animator.</summary>
    public AnimatorController? BuildAnimator() => CurrentBaseAM?.battleAnimator is not { } stored ? null : new(stored.Name, stored.Layers.Select(layer
        => new AnimatorLayer(layer.Name, layer.States.Select(state => motions.GetValueOrDefault(state)?.Build() ?? state)) { Weight = layer.Weight, FromAny = layer.FromAny }));

    static Task<(CharacterCompleteAssetMenu? Battle, CharacterCompleteAssetMenu? Home)> Read(KnownLook look)
        => look.NewFigure is { } figure ? Begin(figure) : Tools.WhenAll(Load(look.Key), look.IsFoe ? Task.FromResult<CharacterCompleteAssetMenu?>(null) : Load(HomeOf(look)));

    /// <summary>Returns the data of a new character, which has only a model and its materials.</summary>
    static async Task<(CharacterCompleteAssetMenu? Battle, CharacterCompleteAssetMenu? Home)> Begin(string figure)
    {
        var shape = await Assets.Load<SceneObject>(figure + ".prefab");
        return (new CharacterCompleteAssetMenu
        {
            baseAssetMenu = new CharacterBaseAssetMenu { basePrefab = shape, dynamicBoneInfosPrefab = shape },
            faceMat = await Assets.Load<Material>(figure + "_face.mat"),
            bodyMat = await Assets.Load<Material>(figure + "_body.mat"),
        }, null);
    }

    /// <summary>Returns the key of the character's dormitory data, which is separate from its battle data.</summary>
    static string HomeOf(KnownLook look) => look.IsAtHome ? look.Key : $"C_04_{look.Key.Split('_')[2]}_01";

    static Task<CharacterCompleteAssetMenu?> Load(string key)
        => RunTimeEditor.LoadAsset<CharacterCompleteAssetMenu>($"{CharacterEditorConstData.COMPLETE_ASSETMENU_PATH}/{key}.asset");

    static string Write(CharacterRouteAssetMenu? ways) => JsonConvert.SerializeObject(ways);

    static CharacterRouteAssetMenu? Copy(CharacterRouteAssetMenu? shared) => shared is null ? null : RecordCopy.Of(shared);
}
