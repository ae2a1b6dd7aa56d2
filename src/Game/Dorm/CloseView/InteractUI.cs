namespace Kelto.DormScene;

/// <summary>Close view of a character: name, friendship level, and buttons for gifts. Hand icons show how the player touches the character.</summary>
[Preload("heart_empty", "heart_half", "heart_full", "heart_gold")]
public sealed class InteractUI : UIView<InteractUIControl>
{
    const float HintSeconds = 0.5f, GrowSeconds = 0.25f;

    static readonly (string Sign, string Name)[] friendshipLevels = [("heart_empty", "初識"), ("heart_half", "相熟"), ("heart_full", "好朋友"), ("heart_gold", "家人")];

    static readonly Vector3 small = new(0.1f, 0.1f, 1);

    /// <summary>Area in which the player can stroke the character.</summary>
    [Authored] public RectTransform TouchAreaRect = null!;

    /// <summary>Area over the hair, where the player starts to stroke the character.</summary>
    [Authored] public RectTransform HeadAreaRect = null!;

    /// <summary>Area over the arm, where the player taps the character.</summary>
    [Authored] public RectTransform BodyAreaRect = null!;

    [Authored] public SceneObject touchHand = null!, pockHand = null!;
    [Authored] public Button backBtn = null!, presentBtn = null!, shopBtn = null!;
    [Authored] public SceneObject top = null!, modeButtonGroup = null!, relationship = null!, hintUI = null!;
    [Authored] public PresentGroup presentGroup = null!;
    [Authored] public Text nameText = null!, relationshipText = null!, hintText = null!;
    [Authored] public Image relationshipImage = null!;
    [Authored] public FaceSymbol faceSymbol = null!;

    /// <summary>Icon of the gift that the character gives to the player.</summary>
    [Authored] public SceneObject returnPresent = null!;

    public InteractMode Mode { get; private set; }

    public override void Initialize(SceneObject? setRootUI, InteractUIControl? setUIControl)
    {
        base.Initialize(setRootUI, setUIControl);
        presentGroup.Initialize();
        backBtn.Clicked = OnBackBtnClick;
        presentBtn.Clicked = () => ChangeMode(InteractMode.Present);
        shopBtn.Clicked = presentGroup.shopBtn.Clicked = OnShopBtnClick;
    }

    /// <summary>Opens the screen for a character.</summary>
    public void Open(DormCharacter character)
    {
        foreach (var element in (SceneObject[])[touchHand, pockHand, hintUI, returnPresent, faceSymbol.Object]) element.ActiveSelf = false;
        top.ActiveSelf = true;
        presentGroup.SetCharacter(character);
        ChangeMode(InteractMode.TouchPock);
        RefreshRelationshipUI();
    }

    /// <summary>Moves the touch areas to the character's head and hips.</summary>
    public void SetupInteractAreaTransform(DormCharacter character)
    {
        HeadAreaRect.LocalPosition = TouchAreaRect.LocalPosition = Rooms.WorldToScreenPoint(character.CharacterHead.Position);
        BodyAreaRect.LocalPosition = Rooms.WorldToScreenPoint(character.CharacterHip.Position);
    }

    public void RefreshRelationshipUI()
    {
        FavorabilitySystem.GetFavorabilityInfo(uiControl.CurrentCharacter!.CharacterFlowID, out _, out var level);
        var rank = friendshipLevels[Math.Clamp(level, 0, friendshipLevels.Length - 1)];
        (relationshipImage.Sprite, relationshipText.Value) = (GameManager.GetInstance()!.UISystem.GetCommonSprite(rank.Sign), rank.Name);
    }

    /// <summary>Shows a hand icon at a pixel; null hides it.</summary>
    public void ShowHand(SceneObject hand, Vector2? pixel)
    {
        hand.ActiveSelf = pixel is not null;
        if (pixel is { } screenPoint && Object.Rect.ScreenToLocal(screenPoint, Canvas.Above(Transform)!.ViewCamera) is { } point)
            hand.Transform.LocalPosition = new Vector3(point, 0);
    }

    /// <summary>Shows a hint; null hides it.</summary>
    public void ShowHint(string? text)
    {
        Tweens.Stop(hintUI.Transform);
        if (text is null) hintUI.Transform.ScaleTo(small, HintSeconds).Then(() => hintUI.ActiveSelf = false);
        else
        {
            (hintText.Value, hintUI.ActiveSelf, hintUI.Transform.LocalScale) = (text, true, small);
            hintUI.Transform.ScaleTo(1, HintSeconds).With(Ease.OutBack);
        }
    }

    /// <summary>Shows the return gift between the character's hands.</summary>
    public void ShowReturnPresent(DormCharacter character)
    {
        var hands = (character.Model.GetEffectPosition(BodyParts.LeftHand) + character.Model.GetEffectPosition(BodyParts.RightHand)) / 2;
        (returnPresent.ActiveSelf, returnPresent.Transform.LocalScale) = (true, small);
        returnPresent.Transform.LocalPosition = Rooms.WorldToScreenPoint(hands);
        returnPresent.Transform.ScaleTo(1, GrowSeconds).With(Ease.OutBack);
        AudioController.Instance?.PlaySE("reward").Forget();
    }

    /// <summary>Hides the screen while the character reacts to a gift, or shows it again.</summary>
    public void ShowPresentGroup(bool isShown)
    {
        top.ActiveSelf = isShown;
        presentGroup.Object.ActiveSelf = isShown && Mode == InteractMode.Present;
        EnableInteractable(isShown);
    }

    void ChangeMode(InteractMode mode)
    {
        Mode = mode;
        var isGiving = mode == InteractMode.Present;
        (modeButtonGroup.ActiveSelf, relationship.ActiveSelf, presentGroup.Object.ActiveSelf) = (!isGiving, !isGiving, isGiving);
        nameText.Value = isGiving ? Tools.GetSystemText(SystemText.SendGift) : SabrelPreset.Instance.Find(uiControl.CurrentCharacter!.CharacterPresetID)!.name;
        if (isGiving) presentGroup.RefreshGiftListUI();
        else Core.GetSystem<InteractSystem>()!.IsFirstTimeGive = true;
    }

    void OnBackBtnClick()
    {
        if (Mode == InteractMode.Present) ChangeMode(InteractMode.TouchPock);
        else Rooms.CloseUI(uiControl);
    }

    /// <summary>Opens the shop. When the player returns, the close view of this character opens again.</summary>
    void OnShopBtnClick()
    {
        var unit = uiControl.CurrentCharacter?.CharacterFlowID;
        GameManager.GetInstance()!.ReopenOnReturn(() =>
        {
            var residents = Core.GetSystem<DormCharacterModelSystem>()!.GetCurrentCharacters();
            residents.FirstOrDefault(resident => resident.CharacterFlowID == unit)?.OnClick();
        });
        ButtonFunctionTools.OpenShopUI();
    }
}
