using System.Globalization;

namespace RTE.CharacterEditor;

/// <summary>
/// Page for the data of a character: materials, weapons, collider, fighting type, personality, softness of hair and clothes, and the route, which defines how
/// the character moves to its target.
/// </summary>
public sealed class EditBaseMenuUI : Component
{
    const string Nothing = "無";

    /// <summary>Endings of the material names. For example, the face material of the model "luo-hanting" is "luo-hanting_face".</summary>
    static readonly string[] parts = ["face", "body", "transparent"];

    static readonly string[] personalities = ["溫順親人", "外向", "呆懶天然", "冷淡話少", "高傲自尊高"];

    ParamSystem edited = null!;
    WeaponType[] ways = [];
    Rows<MemberRow>? springs;

    [Authored] public Transform sections = null!;

    [Authored] public Dropdown dress = null!;

    /// <summary>Dropdowns for the materials of the face, the body and the transparent parts, in this order.</summary>
    [Authored] public List<Dropdown> material = [];

    [Authored] public Dropdown leftWDropdown = null!;
    [Authored] public Dropdown rightWDropdown = null!;
    [Authored] public MemberRows room = null!;
    [Authored] public Dropdown battleAnimTypeDropdown = null!;
    [Authored] public Dropdown dormAnimTypeDropdown = null!;
    [Authored] public MemberRows route = null!;
    [Authored] public MemberRow spring = null!;
    [Authored] public Button copyBone = null!;

    /// <summary>Called after the animator of the character was replaced.</summary>
    public Action? MotionsChanged { get; set; }

    /// <summary>Shows only the sections with these names.</summary>
    public void ShowOnly(params string[] names)
    {
        foreach (var section in sections.Children) section.Object.ActiveSelf = names.Contains(section.Name);
    }

    public void Show(ParamSystem shown)
    {
        (edited, copyBone.Interactable) = (shown, true);
        Fill(dress, edited.FindDresses(), edited.Dress, PutOn);
        dress.Interactable = dress.Options.Length > 1;
        for (var i = 0; i < material.Count; i++)
        {
            var part = parts[i];
            Fill(material[i], edited.FindMaterials(part), edited.MaterialOf(part), name => edited.SetupCharacterMaterial(part, name));
        }
        string[] weapons = ["", .. WeaponFolder.FindAll()];
        Fill(leftWDropdown, weapons, edited.WeaponOf(isLeft: true), name => edited.InstantiateWeapon(name, isLeft: true));
        Fill(rightWDropdown, weapons, edited.WeaponOf(isLeft: false), name => edited.InstantiateWeapon(name, isLeft: false));

        room.Show(edited.CurrentBaseAM!.cylinderCollider, new("center", "中心"), new("radius", "半徑") { Unit = "公尺", Min = 0.1f, Max = 2 }, new("height", "高度") { Unit = "公尺", Min = 0.2f, Max = 4 });
        ways = [WeaponType.Short, WeaponType.Small, WeaponType.Pole, WeaponType.Heavy, WeaponType.Throw];
        if (edited.Fights == WeaponType.Null) ways = [WeaponType.Null, .. ways];
        // The fighting type of a boss is not in the list, because no other character can use it. Show only this type for a boss, and do not let the author
        // change it.
        battleAnimTypeDropdown.Interactable = ways.Contains(edited.Fights);
        if (!ways.Contains(edited.Fights)) ways = [edited.Fights];
        battleAnimTypeDropdown.Options = [.. ways.Select(static way => way == WeaponType.Null ? Nothing : WeaponTypePreset.Instance.GetText(way))];
        battleAnimTypeDropdown.SetQuietly(Array.IndexOf(ways, edited.Fights));
        dormAnimTypeDropdown.Options = personalities;
        dormAnimTypeDropdown.SetQuietly((int)edited.Personality);
        dormAnimTypeDropdown.Interactable = !edited.Look!.IsFoe;
        ShowRoute();
        ShowSprings();
    }

    protected override void OnStarted()
    {
        room.Changed = () => edited.SetRoom();
        route.Changed = () => edited.MarkChanged();
        battleAnimTypeDropdown.Changed = way => ChangeMotions(edited.CurrentBaseAM!.battleAnimator, () => edited.CreateBattleAnimController(ways[way])).Forget();
        dormAnimTypeDropdown.Changed = who => ChangeMotions(edited.CurrentBaseAM!.dormAnimator, () => edited.CreateDormAnimController((Personality)who)).Forget();
        copyBone.Clicked = () => CopyBones().Forget();
    }

    /// <summary>Fills a dropdown. If the current value is not one of the options, it is added to them.</summary>
    static void Fill(Dropdown choice, string[] options, string now, Func<string, Task> take)
    {
        if (!options.Contains(now)) options = [now, .. options];
        choice.Options = Array.ConvertAll(options, static option => option == "" ? Nothing : option);
        choice.SetQuietly(Array.IndexOf(options, now));
        choice.Changed = place => take(options[place]).Forget();
    }

    /// <summary>
    /// Changes the dress of the character and updates the page. Each dress has its own materials and its own parts that swing, such as sleeves.
    /// </summary>
    async Task PutOn(string name)
    {
        await edited.PutOn(name);
        if (IsRunning) Show(edited);
    }

    async Task ChangeMotions(AnimatorController? before, Func<Task> change)
    {
        if (!edited.ChangedMotions(before).Any() || await Questions.Ask("換動作類型", "還沒儲存的關鍵影格會不見，要換嗎？", "換", "取消", losesWork: true)) await change();
        if (!IsRunning) return;
        Show(edited);
        MotionsChanged?.Invoke();
    }

    void ShowRoute()
    {
        var fields = edited.CurrentRouteAM is { } own ? RouteFields.Of(own) : [];
        if (fields.Length > 0) route.Show(edited.CurrentRouteAM!, fields[0], fields[1..]);
        else route.Clear();
    }

    void ShowSprings()
    {
        springs ??= new Rows<MemberRow>(spring);
        springs.Clear();
        foreach (var joint in edited.LooseJoints)
            springs.Add().Show(Member.Find(new Spring(edited, joint), nameof(Spring.Softness)), new(nameof(Spring.Softness), joint) { Max = 1 }, static () => { });
    }

    async Task CopyBones()
    {
        if (await SelectMenuUI.Choose("複製誰的頭髮和披風？") is not { } other || !IsRunning) return;
        await edited.CopyDynamicBone(other);
        ShowSprings();
    }

    /// <summary>Softness (0 to 1) of the hair or clothes at one joint. It always belongs to the current model, which is rebuilt after many changes.</summary>
    sealed class Spring(ParamSystem edited, string joint)
    {
        public float Softness { get => edited.GetSoftness(joint); set => edited.SetSoftness(joint, value); }
    }
}
