namespace Kelto.MainScene;

/// <summary>Opens the page of a unit. The caller passes a list of units, and the player can switch between them.</summary>
public sealed class CharacterToolUIControl : UIControl<CharacterToolUI>
{
    [Authored] public CharacterToolUI m_characterToolUIView = null!;

    /// <summary>Called when the player taps the return button.</summary>
    public Action? m_onReturnToPrevScene;

    readonly TalkLineBase m_talkLine = new();
    readonly LatestLoad opening = new();
    List<long> m_sbIdList = [];
    int m_nowIDIndex = -1;
    Mode m_mode;

    public enum Mode
    {
        /// <summary>Shows units that the player owns.</summary>
        Sabrel,

        /// <summary>Shows any character from the data table, with maximum level and skills.</summary>
        SbPreset,
    }

    /// <summary>The displayed unit; null before the first one is loaded.</summary>
    public CharacterToolUISabrelInfo? m_sbInfo { get; private set; }

    protected override CharacterToolUI View => m_characterToolUIView;

    public static CharacterToolUIControl? GetInstance() => Only<CharacterToolUIControl>.Instance;

    public Task SetSbInfo_Sabrel(long i_sbId, List<long> i_sbIDList, CharacterToolUI.Tab i_tab) => Open(Mode.Sabrel, i_sbId, i_sbIDList, i_tab);

    public Task SetSbInfo_SbPreset(int i_sbPresetId, List<int> i_sbPresetIDList)
        => Open(Mode.SbPreset, i_sbPresetId, i_sbPresetIDList.ConvertAll(static id => (long)id), CharacterToolUI.Tab.Info);

    public override void ShowUI(EventArgs? e)
    {
        if (m_mode == Mode.Sabrel) TutorialControlManager.Instance?.ActionControl.OnCharacterInfoUIOpen();
        base.ShowUI(e);
    }

    /// <summary>Switches to another unit in the list: 1 for the next, -1 for the previous. After the last unit comes the first.</summary>
    public void SwitchUnit(int step)
    {
        if (m_sbIdList.Count > 1) Show((m_nowIDIndex + step + m_sbIdList.Count) % m_sbIdList.Count, step).Forget();
    }

    /// <summary>Updates the page with the unit's current data.</summary>
    public void Refresh()
    {
        if (m_sbInfo?.sabrel is not { } unit || !User.SabrelNetwork.SabrelDict.TryGetValue(unit.ID, out var record)) return;
        m_sbInfo = m_sbInfo with { sabrel = record };
        m_characterToolUIView.ShowUnit(m_sbInfo);
    }

    /// <summary>Plays the unit's voice line for a successful upgrade.</summary>
    public void PlayVoice_Strengthen() => Speak(TalkLineScene.SBStrengthen, TalkLineState.StrengthenDone);

    /// <summary>Updates the page after an accessory was equipped or removed. The unit comments on a new accessory.</summary>
    public void OnEquip(bool isOn)
    {
        Refresh();
        if (isOn) Speak(TalkLineScene.Armory, TalkLineState.EquipAccessory);
    }

    /// <summary>Hides the page while the accessory list is open, and shows it again afterwards.</summary>
    public void SetHidden(bool isCovered)
    {
        if (isCovered) HideUI(null);
        else
        {
            ShowUI(null);
            Refresh();
        }
    }

    public void ReturnEvent() => m_onReturnToPrevScene?.Invoke();

    protected override void OnCreated()
    {
        Initialize(null, null);
        User.UserNetworkEvent.ResourcesUpdate.Register(() =>
        {
            if (m_characterToolUIView.activeInHierarchy) Refresh();
        });
        HideUI(null);
    }

    Task Open(Mode mode, long id, List<long> ids, CharacterToolUI.Tab tab)
    {
        (m_mode, m_sbIdList) = (mode, ids);
        m_characterToolUIView.Prepare(mode, tab, canSwitch: ids.Count > 1);
        return LoadUI.Cover(() => Show(ids.IndexOf(id), 0, id));
    }

    async Task Show(int index, int step, long? id = null)
    {
        m_nowIDIndex = index;
        if (Find(id ?? m_sbIdList[index]) is not { } info) return;
        await opening.Run(m_characterToolUIView.LoadPicture(info), _ =>
        {
            m_sbInfo = info;
            m_characterToolUIView.SlideIn(step);
            m_characterToolUIView.ShowUnit(info);
        });
    }

    CharacterToolUISabrelInfo? Find(long id)
    {
        var unit = m_mode == Mode.Sabrel ? User.SabrelNetwork.SabrelDict.GetValueOrDefault(id) : null;
        return SabrelPreset.Instance.Find(unit?.PresetID ?? (int)id) is { } row ? new CharacterToolUISabrelInfo(row, unit) : null;
    }

    void Speak(TalkLineScene scene, TalkLineState state)
    {
        m_talkLine.LoadCharacterLinePlot(m_sbInfo!.sbPreset.ID, scene, state, TalkLineRelationShip.General);
        m_talkLine.PlayRandomVoice(null, bStopOthers: true, bCanbebreak: true);
    }
}
