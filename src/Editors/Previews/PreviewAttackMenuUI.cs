/*
 * Connects the controls of the attack preview with PreviewAttackSystem, which holds the mouse
 * mode, the arena and the attack. Clicks and toggles write to that system; when it has calculated
 * a path, it calls Changed, and Refresh copies the new names and positions into the texts. Button
 * states and the markers in the arena are instead read again in each frame. ShowUI must have
 * created an attacker before the menu opens.
 */
using System.Globalization;
using Kelto.AssetMenu;

namespace RTE.CharacterEditor;

/// <summary>
/// Menu that previews an attack of the character being edited. It hides the other menus of its canvas while it is open. To open it, call <c>menu.ShowUI(look,
/// animator)</c>.
/// </summary>
public sealed class PreviewAttackMenuUI : Component
{
    /// <summary>
    /// Only the menus that were active when this one opened, so HideUI does not open one that was
    /// already closed.
    /// </summary>
    SceneObject[] others = [];

    [Authored] public Button back = null!;
    [Authored] public Text key = null!;
    [Authored] public Text title = null!;
    [Authored] public Dropdown battleSceneDropdown = null!;
    [Authored] public Dropdown fxTypeDropdown = null!;
    [Authored] public Dropdown fxLVDropdown = null!;
    [Authored] public Toggle startPos = null!;
    [Authored] public Toggle target = null!;
    [Authored] public Toggle endPos = null!;
    [Authored] public SceneObject startPanel = null!;
    [Authored] public SceneObject targetPanel = null!;
    [Authored] public Text startPosText = null!;
    [Authored] public Text targetText = null!;
    [Authored] public Text endPosText = null!;
    [Authored] public List<Text> targetTextList = [];
    [Authored] public Button dragDir = null!;
    [Authored] public Toggle colliders = null!;
    [Authored] public Toggle lines = null!;
    [Authored] public Button attack = null!;
    [Authored] public Image startPin = null!;
    [Authored] public List<Image> targetPins = [];
    [Authored] public Image endPin = null!;
    [Authored] public ToolFoot foot = null!;

    static PreviewAttackSystem PreviewSystem => Scenes.Find<PreviewAttackSystem>()!;

    /// <summary>Opens the menu and creates the attacker from the current values of a data asset.</summary>
    /// <param name="animator">Animator controller for the attacker; null to use the one from the data asset.</param>
    public async Task ShowUI(CharacterCompleteAssetMenu look, AnimatorController? animator)
    {
        // The load takes time, so the menu itself may be gone or the program may be ending when it
        // returns.
        if (!await PreviewSystem.InitCharacterInfo(look, animator) || !Object.Exists() || IsRunning) return;
        others = [.. Transform.Parent!.Children.Select(static menu => menu.Object).Where(static menu => menu.ActiveSelf)];
        foreach (var menu in others) menu.ActiveSelf = false;
        // Activate before InitPreviewAttack: its Predict call reports through Changed, which
        // OnEnabled connects.
        Object.ActiveSelf = true;
        // With no arenas, the placeholder has index 0, and ChangeBattleScene ignores it because 0
        // is not below the length 0.
        battleSceneDropdown.Options = PreviewSystem.BattleScenes is { Length: > 0 } scenes ? scenes : ["無"];
        // Not awaited, but its first part runs at once and resets the drag direction to
        // horizontal, so ShowDirection below already shows the new value.
        PreviewSystem.InitPreviewAttack(battleSceneDropdown.Value).Forget();
        CloseRoute();
        ShowDirection();
    }

    public void HideUI()
    {
        PreviewSystem.LeavePreviewAttack();
        Object.ActiveSelf = false;
        // A menu may have been destroyed while this one was open.
        foreach (var menu in others) menu.OrNull()?.ActiveSelf = true;
    }

    protected override void OnCreated()
    {
        back.Clicked = HideUI;
        battleSceneDropdown.Changed = value =>
        {
            CloseRoute();
            PreviewSystem.ChangeBattleScene(value).Forget();
        };
        Choose(startPos, startPanel, PreviewAtkDetectMode.StartPosition);
        Choose(target, targetPanel, PreviewAtkDetectMode.Target);
        Choose(endPos, null, PreviewAtkDetectMode.EndPosition);
        dragDir.Clicked = () =>
        {
            PreviewSystem.DragDirection = PreviewSystem.DragDirection == DragDirection.Horizontal ? DragDirection.Vertical : DragDirection.Horizontal;
            ShowDirection();
        };
        colliders.Changed = isOn => PreviewSystem.ShowsColliders = isOn;
        lines.Changed = isOn => PreviewSystem.ShowsLines = isOn;
        attack.Clicked = Attack;
    }

    /// <summary>
    /// Changed holds a single handler, and this assignment replaces the previous one.
    /// </summary>
    protected override void OnEnabled() => PreviewSystem.Changed = Refresh;

    /// <summary>
    /// The system can be destroyed before the menu when a scene closes.
    /// </summary>
    protected override void OnDisabled() => PreviewSystem.OrNull()?.Changed = null;

    protected override void OnUpdate()
    {
        attack.Interactable = !PreviewSystem.Preview.IsRunning;
        // The level matters only for the weapon skill, which is entry 1. Level entries count from
        // 0, so FindSkill adds 1.
        fxLVDropdown.Interactable = fxTypeDropdown.Value == 1;
    }

    /// <summary>Updates the markers in the arena, after the camera has moved in this frame.</summary>
    protected override void OnLateUpdate()
    {
        var preview = PreviewSystem.Preview;
        var height = Vector3.UnitY * (preview.Attacker?.ColliderHeight ?? 0);
        // Uses the stored start position, not the attacker's current one, so the pin stays in
        // place while the attacker moves.
        Mark(startPin, preview.Attacker is null ? null : preview.Start + height);
        Mark(endPin, preview.Targets.Count == 0 ? null : preview.Landing);
        // Pins without a target are hidden: with two targets, the pin at index 2 gets null. Target
        // pins follow the enemy, also during knockback.
        for (var i = 0; i < targetPins.Count; i++)
            Mark(targetPins[i], preview.Targets.ElementAtOrDefault(i) is { } foe ? foe.Position + Vector3.UnitY * foe.ColliderHeight : null);
    }

    /// <summary>
    /// The invariant culture keeps the decimal point in every system language, for example (2.2,
    /// 0.0, -3.4).
    /// </summary>
    static string Write(Vector3 place) => string.Create(CultureInfo.InvariantCulture, $"({place.X:0.0}, {place.Y:0.0}, {place.Z:0.0})");

    /// <summary>Connects a toggle with its mode: start position, target or landing position. Only one mode is active at a time.</summary>
    void Choose(Toggle toggle, SceneObject? panel, PreviewAtkDetectMode mode) => toggle.Changed = isOn =>
    {
        panel?.ActiveSelf = isOn;
        // Switching off clears the mode only if it is still this toggle's own. If the target
        // toggle goes on before the start toggle goes off, the mode is already Target and must
        // stay.
        if (isOn) PreviewSystem.DetectMode = mode;
        else if (PreviewSystem.DetectMode == mode) PreviewSystem.DetectMode = PreviewAtkDetectMode.None;
        SayWhatWorks();
    };

    /// <summary>
    /// The camera help at the end is added in every mode. The 0.3 seconds in the first text repeat
    /// AttackPointer.HoldTime, so change both together.
    /// </summary>
    void SayWhatWorks() => foot.Usual = PreviewSystem.DetectMode switch
    {
        PreviewAtkDetectMode.StartPosition => "按住她 0.3 秒 拖起點　",
        PreviewAtkDetectMode.Target => "左鍵 選目標　再點一次 取消　",
        PreviewAtkDetectMode.EndPosition => "左鍵 選落點　地上有叉 戰鬥裡落不了　",
        _ => "",
    } + "Alt + 左鍵 繞著看　右鍵 + WASD 飛行　中鍵 平移　滾輪 遠近";

    void CloseRoute()
    {
        foreach (var toggle in (Toggle[])[startPos, target, endPos]) toggle.IsOn = false;
        SayWhatWorks();
    }

    void ShowDirection() => dragDir.GetBelow<Text>()!.Value = "拖曳移動方向: " + PreviewSystem.DragDirection.GetDescription();

    void Attack()
    {
        // Ends the mouse mode first, because choosing a target or landing position during the
        // attack would stop it.
        CloseRoute();
        var isSkill = fxTypeDropdown.Value == 1;
        // A running attack also gives false, but OnUpdate disables the button during one. After
        // true, an attacker exists, which FindSkill relies on.
        if (!PreviewSystem.StartAttack(isSkill)) foot.Say("還沒有目標：按「目標」，再點要打的對手。");
        else if (isSkill && FindSkill() is { } skill) foot.Say($"{skill.name}　{skill.TipAfterArgumentsReplaced()}");
    }

    /// <summary>Returns the weapon skill at the selected level; null if the attacker has none.</summary>
    ActiveSkillPreset? FindSkill()
        => PreviewSystem.Preview.Attacker!.WeaponSkill is { } first ? ActiveSkillPreset.Instance.GetLevelUpPreset(first.ID, fxLVDropdown.Value + 1) : null;

    void Refresh()
    {
        var preview = PreviewSystem.Preview;
        (key.Value, title.Value) = (preview.Attacker?.Asset?.Name ?? "", preview.Attacker?.Name ?? "");
        (startPosText.Value, endPosText.Value) = (Write(preview.Start), Write(preview.Landing));
        targetText.Value = preview.Targets.Count == 0 ? "無" : $"{preview.Targets.Count} 個";
        // Rows beyond the number of targets are overwritten too, so a removed target leaves no old
        // coordinates behind.
        for (var i = 0; i < targetTextList.Count; i++)
            targetTextList[i].Value = preview.Targets.ElementAtOrDefault(i) is { } foe ? "座標: " + Write(foe.Position) : "無";
    }

    static void Mark(Image pin, Vector3? place)
    {
        // Without a main camera, there is nothing to project the position with, so the pin is
        // hidden as if it had no place.
        if (place is { } at && Camera.Main is { } eye) Pin.Put(pin.Object, eye, at);
        else pin.Object.ActiveSelf = false;
    }
}
