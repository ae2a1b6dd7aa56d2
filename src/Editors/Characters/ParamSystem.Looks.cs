using Kelto.AssetMenu;

namespace RTE.CharacterEditor;

// This part changes the appearance, weapons, fighting type and personality of the character. The model shows each change immediately.
public sealed partial class ParamSystem
{
    /// <summary>Fighting type and personality that are saved for the open character.</summary>
    (WeaponType Fights, Personality Personality) storedTypes;

    public WeaponType Fights { get; private set; }

    public Personality Personality { get; private set; }

    /// <summary>Returns the file name of the animator and the route that all characters with this fighting type share.</summary>
    internal static string KindOf(WeaponType weapon) => weapon == WeaponType.Small ? "SmallArms" : $"{weapon}Weapon";

    static string NameOf(object? asset) => Path.GetFileNameWithoutExtension(Assets.GetKey(asset)) ?? "";

    /// <summary>
    /// Returns the dresses that the character can wear in this skin. Each is the name of a model. Enemies and first skins cannot change their dress, and
    /// bathrobes are only available in the dormitory.
    /// </summary>
    public string[] FindDresses()
    {
        if (CharacterLine.Find(Look!.Key, "") is not { IsFoe: false, IsFirst: false } line) return [Dress];
        var figures = RunTimeEditor.GetFileNames(CharacterLine.FigureFolder, FileExtension.Prefab, SearchScope.TopOnly, withExtension: false) ?? [];
        return [.. figures.Where(name => name == line.Figure || name.StartsWith(line.Figure + "_", StringComparison.Ordinal) && (Look.IsAtHome || !name.EndsWith("_bath", StringComparison.Ordinal)))];
    }

    public string Dress => NameOf(CurrentBaseAM!.basePrefab);

    /// <summary>Changes the dress of the character, with the face and body materials that belong to it.</summary>
    /// <param name="dress">Name of the model that wears the dress.</param>
    public async Task PutOn(string dress)
    {
        var colors = Tools.WhenAll(Assets.Load<Material>(dress + "_face.mat"), Assets.Load<Material>(dress + "_body.mat"));
        await Give(Tools.WhenAll(Assets.Load<SceneObject>(dress + ".prefab"), colors), found =>
        {
            CurrentBaseAM!.basePrefab = CurrentBaseAM.dynamicBoneInfosPrefab = found.Item1;
            (CurrentCompleteAM!.faceMat, CurrentCompleteAM.bodyMat) = found.Item2;
            Said["face"] = Said["body"] = null;
            Say("figure", dress);
        });
    }

    /// <summary>Returns the models whose materials fit the character: its own model and those with other dresses.</summary>
    /// <param name="part">"face", "body" or "transparent".</param>
    public string[] FindMaterials(string part)
    {
        var person = $"{CharacterEditorConstData.CHARACTER_DATA_PATH}/{string.Join('/', Look!.Key.Split('_')[1..3])}";
        var found = RunTimeEditor.GetFilePaths(person, FileExtension.Material, SearchScope.Recursive, withExtension: true) ?? [];
        return [.. found.Select(static path => Path.GetFileNameWithoutExtension(AssetFolders.Files[path].Key)).Where(name => name.EndsWith("_" + part, StringComparison.Ordinal))
            .Select(name => name[..^(part.Length + 1)]).Distinct()];
    }

    public string MaterialOf(string part)
    {
        var name = NameOf(part switch { "face" => CurrentCompleteAM!.faceMat, "body" => CurrentCompleteAM!.bodyMat, _ => CurrentCompleteAM!.transparentMat });
        return name == "" ? "" : name[..^(part.Length + 1)];
    }

    public Task SetupCharacterMaterial(string part, string figure) => Give(Assets.Load<Material>($"{figure}_{part}.mat"), colors =>
    {
        if (part == "face") CurrentCompleteAM!.faceMat = colors;
        else if (part == "body") CurrentCompleteAM!.bodyMat = colors;
        else CurrentCompleteAM!.transparentMat = colors;
        Say(part, figure);
    });

    public string WeaponOf(bool isLeft) => WeaponFolder.NameOf(isLeft ? CurrentCompleteAM!.leftWeapon : CurrentCompleteAM!.rightWeapon);

    /// <param name="name">Name of a weapon model or a weapon skin; empty for no weapon.</param>
    public Task InstantiateWeapon(string name, bool isLeft) => Give(LoadWeapon(name, Look!.Key), held =>
    {
        if (isLeft) CurrentCompleteAM!.leftWeapon = held;
        else CurrentCompleteAM!.rightWeapon = held;
        Say(isLeft ? "left" : "right", name);
    });

    /// <summary>Applies the edited collider to the model, and records which of its values differ from the saved ones.</summary>
    public void SetRoom()
    {
        var (now, before) = (CurrentBaseAM!.cylinderCollider, Opened.Battle!.baseAssetMenu!.cylinderCollider);
        RefreshCollider();
        Say("radius", now.radius, now.radius != before.radius);
        Say("height", now.height, now.height != before.height);
        // If the file contains no center, the game places the center at half the height. Save the center when the height changes, so that it stays where it is.
        Say("center", now.center, now.center != before.center || now.height != before.height);
        MarkChanged();

        void Say(string name, object value, bool isNew)
        {
            if (isNew) Said[name] = Values.Write(value);
            else Said.Remove(name);
        }
    }

    /// <summary>
    /// Changes the fighting type. The character gets back the route and the animator that it had with this type before. If it had none, it gets those that all
    /// characters of this type share. An enemy keeps its own animator.
    /// </summary>
    public async Task CreateBattleAnimController(WeaponType weapon)
    {
        if (weapon == storedTypes.Fights)
        {
            var own = Opened.Battle!.baseAssetMenu!;
            (Fights, CurrentBaseAM!.battleAnimator, CurrentBaseAM.routeAssetMenu) = (weapon, own.battleAnimator, Copy(own.routeAssetMenu));
            route = Write(CurrentRouteAM);
            Forget("fights", "animator", "route");
            return;
        }
        var (kind, line) = (KindOf(weapon), CharacterLine.Find(Look!.Key, Dress));
        var (ownRoute, ownAnimator) = (FormerFiles.FindRoute(line, kind), FormerFiles.FindAnimator(line, kind));
        var movements = Look.IsFoe ? Task.FromResult<AnimatorController?>(null) : Assets.Load<AnimatorController>((ownAnimator ?? kind) + ".controller");
        await Give(Tools.WhenAll(Assets.Load<CharacterRouteAssetMenu>((ownRoute ?? kind) + ".asset"), movements), found =>
        {
            (Fights, CurrentBaseAM!.routeAssetMenu) = (weapon, Copy(found.Item1));
            route = Write(CurrentRouteAM);
            Said["route"] = ownRoute;
            if (found.Item2 is { } animator) (CurrentBaseAM.battleAnimator, Said["animator"]) = (animator, ownAnimator);
            Say("fights", $"{weapon}");
        });
    }

    /// <summary>
    /// Changes the personality. The character gets back the dormitory animator that it had with this personality before. If it had none, it gets the one that all
    /// characters with this personality share.
    /// </summary>
    public async Task CreateDormAnimController(Personality personality)
    {
        if (personality == storedTypes.Personality)
        {
            (Personality, CurrentBaseAM!.dormAnimator) = (personality, Opened.Home?.baseAssetMenu?.dormAnimator);
            Forget("personality", "home");
            return;
        }
        var own = FormerFiles.FindHome(CharacterLine.Find(Look!.Key, Dress), $"Dorm{personality}");
        await Give(Assets.Load<AnimatorController>($"{own ?? $"Dorm{personality}"}.controller"), movements =>
        {
            (Personality, CurrentBaseAM!.dormAnimator, Said["home"]) = (personality, movements, own);
            Say("personality", $"{personality}");
        });
    }

    /// <summary>Names of the joints at which hair or clothes swing.</summary>
    public IEnumerable<string> LooseJoints => Springs.Select(static bone => bone.Root!.Name);

    IEnumerable<SpringBone> Springs => CurrentCharacterInstance?.GetAllBelow<SpringBone>() ?? [];

    public float GetSoftness(string joint) => Springs.First(bone => bone.Root!.Name == joint).Softness;

    public void SetSoftness(string joint, float softness)
    {
        Springs.First(bone => bone.Root!.Name == joint).Softness = Loosened[joint] = softness;
        if (FindSoftness(CurrentCompleteAM).Contains((joint, softness))) Loosened.Remove(joint);
        MarkChanged();
    }

    /// <summary>Copies the softness of hair and clothes from another character, for all joints that both characters have.</summary>
    public Task CopyDynamicBone(KnownLook other) => Give(Load(other.Key), asset =>
    {
        foreach (var (joint, softness) in FindSoftness(asset))
            if (LooseJoints.Contains(joint)) SetSoftness(joint, softness);
    });

    /// <summary>Returns the saved softness of all joints. A skin can have other values than its model.</summary>
    static IEnumerable<(string Joint, float Softness)> FindSoftness(CharacterCompleteAssetMenu? asset)
        => asset?.baseAssetMenu?.dynamicBoneInfosPrefab?.GetAllBelow<SpringBone>(withInactive: true)
            .Select(bone => (bone.Root!.Name, asset.softness.GetValueOrDefault(bone.Root.Name, bone.Softness))) ?? [];

    static async Task<WeaponCompleteAssetMenu?> LoadWeapon(string name, string holder)
    {
        var held = await WeaponFolder.Load(name);
        // A weapon skin has its own effect. Other weapons get the effect that is set for the character, if any.
        if (held is not null && !WeaponFolder.IsSkin(name) && CharacterLine.Find(holder, "")?.Get("effect") is { Length: > 0 } effect)
            held.effect = await Assets.Load<SceneObject>(effect + ".prefab");
        return held;
    }

    /// <summary>Waits for an asset and applies it. Ignores the asset if another character was opened during the load.</summary>
    async Task Give<T>(Task<T> chosen, Action<T> take)
    {
        var asked = CurrentCompleteAM;
        var found = await chosen;
        if (asked is not null && asked == CurrentCompleteAM) take(found);
    }

    void ReadLine()
    {
        var line = OpenedLine = CharacterLine.Find(Look!.Key, "");
        Fights = Enum.TryParse<WeaponType>(line?.Get("fights"), out var weapon) ? weapon : default;
        Personality = Enum.TryParse<Personality>(line?.Get("personality"), out var personality) ? personality : default;
        storedTypes = (Fights, Personality);
    }

    /// <summary>Returns the current dress, materials and weapons, with the names of their attributes in the list of characters.</summary>
    Dictionary<string, string> ReadLooks() => new()
    {
        ["figure"] = Dress, ["face"] = MaterialOf("face"), ["body"] = MaterialOf("body"), ["transparent"] = MaterialOf("transparent"),
        ["left"] = WeaponOf(isLeft: true), ["right"] = WeaponOf(isLeft: false),
    };

    /// <summary>Removes changes that the author has undone by selecting the saved value again. Nothing is written to the file for them.</summary>
    void ForgetRestoredLooks()
    {
        if (Said.Count == 0) return;
        var now = ReadLooks();
        foreach (var (name, value) in storedLooks)
            // If the material has its saved value again, there is usually nothing to save. After a change of the dress, the material must be saved anyway:
            // otherwise, the game would use the material that belongs to the new dress.
            if (now[name] == value && (name is "left" or "right" || now["figure"] == storedLooks["figure"])) Said.Remove(name);
    }

    /// <summary>Removes these attributes from the changes, because they have their saved values again, and rebuilds the model.</summary>
    /// <param name="names">Names of attributes in <see cref="Said"/>.</param>
    void Forget(params string[] names)
    {
        foreach (var name in names) Said.Remove(name);
        InstantiateCharacter();
        MarkChanged();
    }

    void Say(string name, string value)
    {
        Said[name] = value;
        InstantiateCharacter();
        MarkChanged();
    }
}
