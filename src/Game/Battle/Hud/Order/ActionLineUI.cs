using System.Collections;

namespace Kelto.BattleScene;

/// <summary>Shows the turn order at the lower edge of the screen, between large portraits of the current unit and its target.</summary>
public sealed class ActionLineUI : BattlePanel
{
    const float HpSeconds = 1, SlideSeconds = 0.3f;

    /// <summary>Distance by which the panel moves down to leave the screen, in canvas units.</summary>
    const float HiddenOffset = 330;

    ActionLineUIObject actionLineUIObject = null!;
    SkillTalk speechBubble = null!;
    Character? m_nowActionCharacter, m_targetActionUICharacter;
    bool isNowActionUIMoving, m_isRearangingActionSquares, isHidden;

    public CharacterImageUIObject NowActionUI { get; private set; } = null!;

    public CharacterImageUIObject TargetActionUI { get; private set; } = null!;

    /// <summary>True while the speech bubble with the name of an ultimate appears. The ultimate starts when the bubble is complete.</summary>
    public bool m_isOpeningUlt => speechBubble.IsOpening;

    /// <summary>True while squares or portraits move. The next turn waits until they stand still, and the player cannot drag a square.</summary>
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
        speechBubble = NowActionUI.Object.Child("WeaponSkillTalk")!.Get<SkillTalk>()!;
        CloseSkillTalk();
        CloseNowActionUI();
        CloseTargetActionUI();
        Show(false);
        (isHidden, rootUI.Rect.AnchoredPosition) = (true, new Vector2(0, -HiddenOffset));
    }

    /// <summary>While units act, moves this panel out of the screen, because it would cover them.</summary>
    public override void Update()
    {
        var battle = BattleManager.GetInstance()!;
        var canHide = IsActionShown(battle) && !IsNeeded(battle.Fight);
        if (canHide == isHidden) return;
        isHidden = canHide;
        rootUI!.Rect.SlideTo(new Vector2(0, isHidden ? -HiddenOffset : 0), SlideSeconds * GameTime.CurrentTimeScaleRecord).With(Ease.OutCubic);
    }

    /// <summary>
    /// Returns whether units appear or act at the moment, so that the panel should not cover them. At double or triple speed, also returns true between two
    /// actions of the computer, so that the panel does not move all the time.
    /// </summary>
    bool IsActionShown(BattleManager battle)
        => battle.IsAnimating
            || Core.GetUI<StartUI>() is { IsBannerVisible: true }
            || isHidden && GameTime.CurrentTimeScaleRecord > 1 && battle.IsComputerTurn;

    /// <summary>
    /// Returns whether the player needs the panel even during an action: for the tutorial, or because the pointer is near the turn order and an ultimate is
    /// ready.
    /// </summary>
    bool IsNeeded(Fight fight)
    {
        if (IsDragging || TutorialControlManager.Instance is { ShowManager.m_isOn: true }) return true;
        return !IsAuto && Input.Pointer / Screen.Size is { X: > 0.3f and < 0.8f, Y: < 0.12f } && fight.Characters.SabrelAliveList.Exists(fight.CanUseUltimate);
    }

    public void OpenNowActionUI(Character unit)
    {
        m_nowActionCharacter = unit;
        NowActionUI.SetCharacterData(unit);
        NowActionUI.Object.ActiveSelf = true;
    }

    public void CloseNowActionUI() => NowActionUI.Object.ActiveSelf = false;

    /// <summary>Shows the large portrait of the target. Does nothing if the current unit is its own target.</summary>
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

    /// <summary>Updates the large portrait of this unit. Does nothing if the panel does not show the unit.</summary>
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

    /// <summary>Replaces the large portrait of the current unit. The new portrait moves in from the left.</summary>
    /// <param name="fadePrevImage">True to fade out the portrait of the previous unit.</param>
    /// <param name="updateCharacterDataAction">Shows the data of the new unit. Called when the previous animation has ended.</param>
    public void ImageMoveRight(bool fadePrevImage, Action updateCharacterDataAction) => MoveNowActionUI(arrived =>
    {
        if (fadePrevImage && NowActionUI.Object.ActiveSelf) NowActionUI.FadePrevImage();
        updateCharacterDataAction();
        NowActionUI.ImageMoveRight(arrived);
    });

    /// <summary>Replaces the large portrait of the current unit. The previous portrait moves out to the left, and the new one moves in from above.</summary>
    /// <param name="updateCharacterDataAction">Shows the data of the new unit. Called when the previous animation has ended.</param>
    public void ImageMoveLeft(Action updateCharacterDataAction) => MoveNowActionUI(arrived =>
    {
        NowActionUI.ImageMoveLeft();
        updateCharacterDataAction();
        NowActionUI.ImageMoveDown(arrived);
    });

    /// <summary>
    /// Starts the animation of a portrait as soon as the previous one has ended. No animation may be skipped, because the battle waits for the end of each one.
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

    /// <summary>Shows the line above which the player must drag a unit's square to use its ultimate.</summary>
    public void StartDrag(ActionSquare square) => actionLineUIObject.StartDrag(square);

    public void EndDrag(ActionSquare square) => actionLineUIObject.EndDrag(square);

    public bool IsDragging => actionLineUIObject.dropZone.Object.ActiveSelf;

    public void ResetWeightChange() => actionLineUIObject.ResetWeightChange();

    /// <summary>Shows the squares of all units at once, without an animation.</summary>
    public void ShowOpening() => actionLineUIObject.ShowOpening();

    public void SetActionLineUIObjectInteractable(bool isInteractable) => actionLineUIObject.EnableBtnInteractable(isInteractable);

    public void SetInsertIcon(int order, Character unit) => actionLineUIObject.SetInsertIcon(order, unit);

    public void SetInsertIconVisibility(bool isVisible) => actionLineUIObject.SetInsertIconVisibility(isVisible);

    /// <summary>
    /// Shows the name of an ultimate in a speech bubble above the current unit. While the player selects a target, the bubble is at the unit's large portrait
    /// instead, where it covers no unit.
    /// </summary>
    public void OpenUltimateSkillTalk(string text)
        => speechBubble.OpenUltimate(BattleManager.GetInstance()!.IsComputerTurn ? m_nowActionCharacter : null, text);

    public void OpenWeaponSkillTalk(string i_text, float i_duration) => speechBubble.OpenWeapon(m_nowActionCharacter, i_text, i_duration);

    public void CloseSkillTalk_Scale() => speechBubble.CloseAnimated();

    public void CloseSkillTalk() => speechBubble.Close();
}
