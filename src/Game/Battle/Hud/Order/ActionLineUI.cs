using System.Collections;

namespace Kelto.BattleScene;

/// <summary>Shows the turn order at the lower edge, with large portraits of the current unit and its target beside it.</summary>
public sealed class ActionLineUI : BattlePanel
{
    const float HpSeconds = 1, SlideSeconds = 0.3f;

    /// <summary>Distance by which the panel moves down to be invisible, in canvas units.</summary>
    const float Below = 330;

    ActionLineUIObject actionLineUIObject = null!;
    SkillTalk talk = null!;
    Character? m_nowActionCharacter, m_targetActionUICharacter;
    bool isNowActionUIMoving, m_isRearangingActionSquares, isAside;

    public CharacterImageUIObject NowActionUI { get; private set; } = null!;

    public CharacterImageUIObject TargetActionUI { get; private set; } = null!;

    /// <summary>True while the name of an ultimate appears. The ultimate starts afterwards.</summary>
    public bool m_isOpeningUlt => talk.IsOpening;

    /// <summary>True while squares or portraits move. The next turn waits for that, and no square can be dragged.</summary>
    public bool m_isBusy => isNowActionUIMoving || m_isRearangingActionSquares || IsAnyActionSquareDisappearing();

    public override async Task Initialize(SceneObject uiCanvas)
    {
        await base.Initialize(uiCanvas);
        actionLineUIObject = rootUI!.Child("ActionLine")!.Get<ActionLineUIObject>()!;
        actionLineUIObject.Init();
        actionLineUIObject.Object.ActiveSelf = false;
        NowActionUI = rootUI.Child("NowCharacter")!.Get<CharacterImageUIObject>()!;
        TargetActionUI = rootUI.Child("TargetCharacter")!.Get<CharacterImageUIObject>()!;
        NowActionUI.Initialize();
        TargetActionUI.Initialize();
        talk = NowActionUI.Object.Child("WeaponSkillTalk")!.Get<SkillTalk>()!;
        CloseSkillTalk();
        CloseNowActionUI();
        CloseTargetActionUI();
        Show(false);
        (isAside, rootUI.Rect.AnchoredPosition) = (true, new Vector2(0, -Below));
    }

    /// <summary>The panel moves below the lower edge while an action is shown, because it would cover the units.</summary>
    public override void Update()
    {
        var battle = BattleManager.GetInstance()!;
        var mayGo = IsWatching(battle) && !IsReachedFor(battle.Fight);
        if (mayGo == isAside) return;
        isAside = mayGo;
        rootUI!.Rect.SlideTo(new Vector2(0, isAside ? -Below : 0), SlideSeconds * GameTime.CurrentTimeScaleRecord).With(Ease.OutCubic);
    }

    /// <summary>
    /// Returns whether the player watches the arrival of units or an action. At double or triple speed, the panel also stays hidden between the actions of the
    /// computer.
    /// </summary>
    bool IsWatching(BattleManager battle)
        => battle.IsAnimating
            || Core.GetUI<StartUI>() is { IsSignSeen: true }
            || isAside && GameTime.CurrentTimeScaleRecord > 1 && battle.IsComputerTurn;

    /// <summary>
    /// Returns whether the panel must be visible during an action: for the tutorial, or because the pointer is near the turn order and an ultimate is ready.
    /// </summary>
    bool IsReachedFor(Fight fight)
    {
        if (IsPulled || TutorialControlManager.Instance is { ShowManager.m_isOn: true }) return true;
        return !IsAuto && Input.Pointer / Screen.Size is { X: > 0.3f and < 0.8f, Y: < 0.12f } && fight.Characters.SabrelAliveList.Exists(fight.CanUseUltimate);
    }

    // ---- Portraits

    public void OpenNowActionUI(Character unit)
    {
        m_nowActionCharacter = unit;
        NowActionUI.SetCharacterData(unit);
        NowActionUI.Object.ActiveSelf = true;
    }

    public void CloseNowActionUI() => NowActionUI.Object.ActiveSelf = false;

    /// <summary>Shows the portrait of the target. Does nothing if the current unit is its own target.</summary>
    public void OpenTargetActionUI(Character unit)
    {
        if (unit == m_nowActionCharacter) return;
        var isNew = unit != m_targetActionUICharacter || !TargetActionUI.Object.ActiveSelf;
        m_targetActionUICharacter = unit;
        TargetActionUI.SetCharacterData(unit);
        TargetActionUI.Object.ActiveSelf = true;
        if (isNew) TargetActionUI.ImageMoveRight(null);
    }

    public void CloseTargetActionUI() => TargetActionUI.Object.ActiveSelf = false;

    public Character? GetTargetActionUICharacter() => m_targetActionUICharacter;

    /// <summary>Updates the portrait of a unit if it is shown.</summary>
    public void Refresh(Character unit)
    {
        if (m_targetActionUICharacter == unit && TargetActionUI.Object.ActiveSelf) TargetActionUI.SetCharacterData(unit);
        if (m_nowActionCharacter == unit && NowActionUI.Object.ActiveSelf) NowActionUI.SetCharacterData(unit);
    }

    public void UpdateHpFillAmount(Character unit)
    {
        foreach (var card in (CharacterImageUIObject[])[NowActionUI, TargetActionUI])
        {
            if (card.NowCharacter != unit || !card.Object.ActiveSelf) continue;
            card.UpdateHpFillAmount(HpSeconds);
            card.SetUnyong(unit.GetUnyoungValue(), 100, HpSeconds);
        }
        unit.Appearance.actionSquare.OrNull()?.UpdateHpFillAmount(HpSeconds);
    }

    public void SetNowActionUiInfoButton(Action? action) => NowActionUI.SetInfoButtonListener(action);

    public void SetNowActionUiBuffButton(Action? action) => NowActionUI.SetBuffButtonListener(action);

    public void SetTargetActionUiInfoButton(Action? action) => TargetActionUI.SetInfoButtonListener(action);

    public void SetTargetActionUiBuffButton(Action? action) => TargetActionUI.SetBuffButtonListener(action);

    /// <param name="updateCharacterDataAction">Shows the data of the new unit. It is called when the previous portrait has arrived.</param>
    public void ImageMoveRight(bool fadePrevImage, Action updateCharacterDataAction) => MoveNowActionUI(arrived =>
    {
        if (fadePrevImage && NowActionUI.Object.ActiveSelf) NowActionUI.FadePrevImage();
        updateCharacterDataAction();
        NowActionUI.ImageMoveRight(arrived);
    });

    /// <inheritdoc cref="ImageMoveRight"/>
    public void ImageMoveLeft(Action updateCharacterDataAction) => MoveNowActionUI(arrived =>
    {
        NowActionUI.ImageMoveLeft();
        updateCharacterDataAction();
        NowActionUI.ImageMoveDown(arrived);
    });

    /// <summary>
    /// Starts the movement of a portrait when the previous movement has ended. The battle waits for each movement, so all of them must be completed.
    /// </summary>
    void MoveNowActionUI(Action<Action> move)
    {
        Start(Move());

        IEnumerator Move()
        {
            yield return Wait.Until(() => !isNowActionUIMoving);
            isNowActionUIMoving = true;
            move(() => isNowActionUIMoving = false);
        }
    }

    // ---- Turn order

    public void CreateAllActionSquares(List<Character> units, Action<Character>? onClickActionSquare, Action<Character>? onDragActionSquare)
    {
        foreach (var unit in units) AddActionSquare(unit, onClickActionSquare, onDragActionSquare);
    }

    public void AddActionSquare(Character unit, Action<Character>? onClick, Action<Character>? onDrag)
    {
        actionLineUIObject.AddActionSquare(unit, clicked =>
        {
            OpenTargetActionUI(clicked);
            onClick?.Invoke(clicked);
        }, onDrag);
        unit.Appearance.actionSquare!.UpdateUltSkillUI();
    }

    public void SortActionSquares(List<Character> orderList) => actionLineUIObject.SortActionSquareList(orderList);

    public void SquareOrderChangeMove()
    {
        Start(Move());

        IEnumerator Move()
        {
            yield return Wait.Until(() => !m_isRearangingActionSquares);
            m_isRearangingActionSquares = true;
            yield return actionLineUIObject.SquareOrderChangeMove(() => m_isRearangingActionSquares = false);
        }
    }

    public void AllActionSquareMoveNext(Character? nowCharacter) => actionLineUIObject.AllSquareMoveNext(nowCharacter, null);

    public void Disappear(ActionSquare square, Action? onComplete) => square.Disappear(onComplete);

    public bool IsAnyActionSquareDisappearing() => actionLineUIObject.IsAnyActionSquareDisappearing();

    /// <inheritdoc cref="ActionLineUIObject.Pull"/>
    public void Pull(ActionSquare square) => actionLineUIObject.Pull(square);

    public void LetGo(ActionSquare square) => actionLineUIObject.LetGo(square);

    public bool IsPulled => actionLineUIObject.dropZone.Object.ActiveSelf;

    public void ResetWeightChange() => actionLineUIObject.ResetWeightChange();

    /// <inheritdoc cref="ActionLineUIObject.ShowOpening"/>
    public void ShowOpening() => actionLineUIObject.ShowOpening();

    public void SetActionLineUIObjectInteractable(bool isInteractable) => actionLineUIObject.EnableBtnInteractable(isInteractable);

    public void SetInsertIcon(int order, Character unit) => actionLineUIObject.SetInsertIcon(order, unit);

    public void SetInsertIconVisibility(bool isVisible) => actionLineUIObject.SetInsertIconVisibility(isVisible);

    // ---- Names of skills

    /// <summary>Shows the name above the unit. While the player selects a target, it is shown at the portrait, where it covers no unit.</summary>
    public void OpenUltimateSkillTalk(string text)
        => talk.OpenUltimate(BattleManager.GetInstance()!.IsComputerTurn ? m_nowActionCharacter : null, text);

    public void OpenWeaponSkillTalk(string i_text, float i_duration) => talk.OpenWeapon(m_nowActionCharacter, i_text, i_duration);

    public void CloseSkillTalk_Scale() => talk.Shrink();

    public void CloseSkillTalk() => talk.Close();
}
