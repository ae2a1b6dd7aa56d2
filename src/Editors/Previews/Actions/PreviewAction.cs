using Kelto.BattleScene;

namespace RTE.CharacterEditor;

/// <summary>
/// A tool that previews attacks among blocks and enemies which the author has placed. It shows the path, the order of the animations, and what accompanies each
/// of them.
/// </summary>
public sealed partial class PreviewAction : Tool
{
    const float Far = 1000;

    readonly BindPose pose = new();
    bool isOutdated;

    [Authored] public Camera view = null!;
    [Authored] public PreviewAttackSystem stage = null!;
    [Authored] public SceneObject nowCharacter = null!;
    [Authored] public Button home = null!;
    [Authored] public Text key = null!;
    [Authored] public Text title = null!;

    /// <summary>Toggles for the modes of the mouse. The first one is <see cref="PreviewActionMode.SetOneHighObject"/>.</summary>
    [Authored] public List<Toggle> modes = [];

    [Authored] public Button play = null!;
    [Authored] public Button clear = null!;
    [Authored] public Toggle sceneRow = null!;
    [Authored] public Dropdown attack = null!;
    [Authored] public Toggle tPose = null!;
    [Authored] public Toggle colliderLine = null!;
    [Authored] public SceneObject chosenPage = null!;
    [Authored] public SceneObject keyPage = null!;
    [Authored] public SceneObject errorButton = null!;
    [Authored] public Text errorText = null!;

    public PreviewActionMode ActionMode { get; private set; }

    public ParamSystem Edited { get; private set; } = null!;

    public override bool HasChanges => Edited?.HasChanges == true;

    AttackPreview Preview => stage.Preview;

    BattleFXMainType Kind => attack.Value == 1 ? BattleFXMainType.WeaponAttack : BattleFXMainType.NormalAttack;

    public override async Task<bool> Save()
    {
        if (Edited.Look is not { } look) return false;
        var isSaved = await Cover(async () =>
        {
            if (!await SaveSystem.Save(Edited)) return false;
            if (IsRunning) await Open(look);
            return true;
        });
        if (isSaved && IsRunning) foot.Say("存好了，遊戲裡已經換成新的。");
        return isSaved;
    }

    /// <summary>Another author may have changed the files of the character: reload them, unless there are unsaved changes.</summary>
    protected override void OnContentRenewed()
    {
        if (!HasChanges) Renew().Forget();
    }

    /// <param name="keepsChanges">True for an automatic reload. If the author changes something during the load, the loaded data is then ignored.</param>
    public async Task Open(KnownLook look, bool keepsChanges = false)
    {
        var isAnother = look != Edited.Look;
        if (!await Edited.SetCurrentCharacter(look, keepsChanges) || !IsRunning) return;
        (key.Value, title.Value) = (look.Key, look.Name);
        if (isAnother) StopClick();
        await Embody();
        ShowKeys();
    }

    protected override void OnStarted()
    {
        Edited = new ParamSystem(nowCharacter);
        RTECamera.Initialize(view);
        home.Clicked = () => Choose().Forget();
        for (var i = 0; i < modes.Count; i++)
        {
            var mode = PreviewActionMode.SetOneHighObject + i;
            modes[i].Changed = isOn =>
            {
                if (isOn) SetMode(mode);
            };
        }
        clear.Clicked = () => SetMode(PreviewActionMode.Clear);
        play.Clicked = () => Run().Forget();
        ShowScenes();
        tPose.Changed = isOn =>
        {
            pose.Show(Preview.Attacker?.model, isOn);
            stage.Predict();
        };
        colliderLine.Changed = isOn => stage.ShowsColliders = isOn;
        stage.Changed = ShowMotions;
        InitPlacing();
        InitKeys();
        SetMode(PreviewActionMode.SetOneHighObject);
        Begin().Forget();
    }

    protected override void OnUpdate()
    {
        RTECamera.Update();
        base.OnUpdate();
        MarkMotion();
    }

    /// <summary>Handles clicks in the arena. The handles that move objects are in front of the arena, so they must be updated first.</summary>
    protected override void OnLateUpdate()
    {
        if (errorButton.ActiveSelf && Input.WasPressed(Key.MouseLeft)) SetMode(PreviewActionMode.SetOneHighObject);
        else if (ActionMode == PreviewActionMode.Click) ClickSceneObj();
        else if (ActionMode is PreviewActionMode.SetOneHighObject or PreviewActionMode.SetTwoHighObject or PreviewActionMode.SetEnemy) SetCube();
    }

    async Task Begin()
    {
        await WeaponTypePreset.Instance.InitializeAsync();
        if (!IsRunning || RunTimeEditor.IsReleased) return;
        await stage.InitPreviewAttack(0);
        if (IsRunning) await Choose();
    }

    async Task Choose()
    {
        if (await MayLeave() && IsRunning && await SelectMenuUI.Choose("選擇角色") is { } look && IsRunning) await Open(look);
    }

    async Task Renew()
    {
        if (await Edited.IsOutdated() && IsRunning && !HasChanges) await Open(Edited.Look!, keepsChanges: true);
    }

    /// <summary>Creates the attacker again, with the edited animations.</summary>
    async Task Embody()
    {
        isOutdated = false;
        tPose.SetQuietly(false);
        if (IsHer(chosen)) Select(null);
        await stage.InitCharacterInfo(Edited.CurrentCompleteAM!, Edited.BuildAnimator());
        if (IsRunning) stage.Predict();
    }

    void ShowScenes()
    {
        var rows = new Rows<Toggle>(sceneRow);
        foreach (var (i, name) in stage.BattleScenes.Index())
        {
            var row = rows.Add();
            row.Object.Child("Text")!.Get<Text>()!.Value = name;
            row.SetQuietly(i == 0);
            row.Changed = isOn =>
            {
                if (isOn) ChangeScene(i).Forget();
            };
        }
    }

    /// <summary>Loads another arena. The enemies stay, but the blocks are removed.</summary>
    async Task ChangeScene(int value)
    {
        stage.Predict();
        ClearBlocks();
        stage.ShowsWayBack = false;
        await stage.ChangeBattleScene(value);
        if (IsRunning) Settle();
    }

    void SetMode(PreviewActionMode mode)
    {
        ActionMode = mode;
        errorButton.ActiveSelf = false;
        for (var i = 0; i < modes.Count; i++) modes[i].SetQuietly(PreviewActionMode.SetOneHighObject + i == mode);
        // Stops a running attack and returns the attacker to its start position.
        if (mode != PreviewActionMode.Play) stage.Predict();
        if (mode == PreviewActionMode.Clear) ClearAll();
        (chosenPage.ActiveSelf, keyPage.ActiveSelf) = (mode < PreviewActionMode.Click, mode >= PreviewActionMode.Click);
        if (keyPage.ActiveSelf) Select(null);
        foot.Usual = mode switch
        {
            PreviewActionMode.SetOneHighObject or PreviewActionMode.SetTwoHighObject or PreviewActionMode.SetEnemy => "左鍵 放置、選取、拖曳　連點兩下或 Del 刪除　",
            PreviewActionMode.Click => "左鍵 先點對手，再點落點　",
            _ => "",
        } + "Alt + 左鍵 繞著看　右鍵 + WASD 飛行　中鍵 平移　滾輪 遠近";
    }

    /// <param name="text">Reason why the attack cannot start.</param>
    /// <param name="help">What the author must do first.</param>
    void PopError(string text, string help)
    {
        (errorText.Value, errorButton.ActiveSelf) = (text, true);
        foot.Say(help);
    }

    async Task Run()
    {
        if (Preview.IsRunning) return;
        SetMode(PreviewActionMode.Play);
        if (Preview.Attacker is null) PopError("沒有角色\n請創立角色", "按左上角的圖示，選一位角色。");
        else if (Preview.Targets.Count == 0) PopError("沒有點擊敵人", "用「放置怪物」放對手，再按「點擊」選要打的。");
        else if (!stage.ShowsWayBack) PopError("沒有點擊落地", "按「點擊」，點過對手之後，再點她要落在哪裡。");
        else
        {
            if (isOutdated || tPose.IsOn) await Embody();
            if (IsRunning && ActionMode == PreviewActionMode.Play) Preview.Run(isWeaponSkill: Kind == BattleFXMainType.WeaponAttack);
        }
    }
}
