/*
 * Screen state for being with one character, switching between touching her and giving her
 * presents. The control sets its CurrentCharacter and then calls Open, which resets leftovers and
 * enters touch mode; the name and the relationship are read from that character, so she must be
 * set first. ChangeMode decides which groups are visible, and ShowPresentGroup hides them for a
 * while without changing the mode. Petting and the gift flow of InteractSystem drive the hands,
 * hints and held-out present from outside.
 */
namespace Kelto.DormScene;

/// <summary>Who she is, how close she and the player are, and what can be done together. The hands show what a finger does to her.</summary>
[AtHand("heart_empty", "heart_half", "heart_full", "heart_gold")]
public sealed class InteractUI : UIView<InteractUIControl>
{
    const float HintSeconds = 0.5f, GrowSeconds = 0.25f;

    /// <summary>
    /// The index is the relationship level: 0 gives the first entry, 3 the last.
    /// </summary>
    static readonly (string Sign, string Name)[] ranks = [("heart_empty", "初識"), ("heart_half", "相熟"), ("heart_full", "好朋友"), ("heart_gold", "家人")];

    static readonly Vector3 small = new(0.1f, 0.1f, 1);

    /// <summary>Where a finger strokes her, where her hair is, and where her arm is.</summary>
    [Authored] public RectTransform TouchAreaRect = null!, HeadAreaRect = null!, BodyAreaRect = null!;

    [Authored] public SceneObject touchHand = null!, pockHand = null!;
    [Authored] public Button backBtn = null!, presentBtn = null!, shopBtn = null!;
    [Authored] public SceneObject top = null!, modeButtonGroup = null!, relationship = null!, hintUI = null!;
    [Authored] public PresentGroup presentGroup = null!;
    [Authored] public Text nameText = null!, relationshipText = null!, hintText = null!;
    [Authored] public Image relationshipImage = null!;
    [Authored] public FaceSymbol faceSymbol = null!;

    /// <summary>What she holds out to the player.</summary>
    [Authored] public SceneObject returnPresent = null!;

    /// <summary>
    /// Set only by ChangeMode. The control reads it to decide whether she can be touched.
    /// </summary>
    public InteractMode Mode { get; private set; }

    public override void Initialize(SceneObject? setRootUI, InteractUIControl? setUIControl)
    {
        base.Initialize(setRootUI, setUIControl);
        presentGroup.Initialize();
        backBtn.Clicked = OnBackBtnClick;
        presentBtn.Clicked = () => ChangeMode(InteractMode.Present);
        // The present group has a shop button of its own, and both do the same.
        shopBtn.Clicked = presentGroup.shopBtn.Clicked = OnShopBtnClick;
    }

    /// <summary>Begins with somebody.</summary>
    public void Open(DormCharacter character)
    {
        // Clears what an earlier visit may have left on the screen.
        foreach (var thing in (SceneObject[])[touchHand, pockHand, hintUI, returnPresent, faceSymbol.Object]) thing.ActiveSelf = false;
        top.ActiveSelf = true;
        presentGroup.SetCharacter(character);
        ChangeMode(InteractMode.TouchPock);
        RefreshRelationshipUI();
    }

    /// <summary>Puts the places where she can be touched over her.</summary>
    public void SetupInteractAreaTransform(DormCharacter character)
    {
        // The stroke area shares the head's position, so the two differ only in their own
        // rectangles. Petting calls this at the start of a touch, before it tests what was hit.
        HeadAreaRect.LocalPosition = TouchAreaRect.LocalPosition = Rooms.WorldToScreenPoint(character.CharacterHead.Position);
        BodyAreaRect.LocalPosition = Rooms.WorldToScreenPoint(character.CharacterHip.Position);
    }

    public void RefreshRelationshipUI()
    {
        FavorabilitySystem.GetFavorabilityInfo(uiControl.CurrentCharacter!.CharacterFlowID, out _, out var level);
        // Levels outside the table use its nearest end, so 5 shows the last rank and -1 the first.
        var rank = ranks[Math.Clamp(level, 0, ranks.Length - 1)];
        (relationshipImage.Sprite, relationshipText.Value) = (GameManager.GetInstance()!.UISystem.GetCommonSprite(rank.Sign), rank.Name);
    }

    /// <summary>Shows a hand where a finger is; null hides it.</summary>
    public void ShowHand(SceneObject hand, Vector2? pixel)
    {
        hand.ActiveSelf = pixel is not null;
        // If the pixel cannot be converted, the hand is shown where it was last.
        if (pixel is { } place && Object.Rect.ScreenToLocal(place, Canvas.Above(Transform)!.ViewCamera) is { } point)
            hand.Transform.LocalPosition = new Vector3(point, 0);
    }

    /// <summary>Says something that nobody says. Null takes it away again.</summary>
    public void ShowHint(string? text)
    {
        // Stops a scaling still under way, so that it does not compete with the one started below.
        Tweens.Stop(hintUI.Transform);
        // The hint is deactivated only after it has shrunk, so it stays visible for another half
        // second.
        if (text is null) hintUI.Transform.ScaleTo(small, HintSeconds).Then(() => hintUI.ActiveSelf = false);
        else
        {
            (hintText.Value, hintUI.ActiveSelf, hintUI.Transform.LocalScale) = (text, true, small);
            hintUI.Transform.ScaleTo(1, HintSeconds).With(Ease.OutBack);
        }
    }

    /// <summary>A present appears between her hands.</summary>
    public void HoldOut(DormCharacter character)
    {
        // The midpoint of both hands in the world, projected onto the screen below. It is taken
        // once, so the present does not follow later movement.
        var hands = (character.Model.GetEffectPosition(BodyParts.LeftHand) + character.Model.GetEffectPosition(BodyParts.RightHand)) / 2;
        (returnPresent.ActiveSelf, returnPresent.Transform.LocalScale) = (true, small);
        returnPresent.Transform.LocalPosition = Rooms.WorldToScreenPoint(hands);
        returnPresent.Transform.ScaleTo(1, GrowSeconds).With(Ease.OutBack);
        AudioController.Instance?.PlaySE("reward").Forget();
    }

    /// <summary>While something is being given, she alone is seen.</summary>
    public void ShowPresentGroup(bool isShown)
    {
        top.ActiveSelf = isShown;
        // The list returns only if the player was in present mode, because Mode is kept while
        // everything is hidden.
        presentGroup.Object.ActiveSelf = isShown && Mode == InteractMode.Present;
        EnableInteractable(isShown);
    }

    void ChangeMode(InteractMode mode)
    {
        Mode = mode;
        var gives = mode == InteractMode.Present;
        (modeButtonGroup.ActiveSelf, relationship.ActiveSelf, presentGroup.Object.ActiveSelf) = (!gives, !gives, gives);
        nameText.Value = gives ? Tools.GetSystemText(SystemText.SendGift) : SabrelPreset.Instance.Find(uiControl.CurrentCharacter!.CharacterPresetID)!.name;
        // Presents are listed anew on each entry. Entering touch mode, which Open also does, sets
        // the flag again, so her next present in return waits for a tap; InteractSystem clears it
        // after that.
        if (gives) presentGroup.RefreshGiftListUI();
        else Core.GetSystem<InteractSystem>()!.IsFirstTimeGive = true;
    }

    void OnBackBtnClick()
    {
        // The first press in present mode only goes back to touching; the next one closes the
        // screen.
        if (Mode == InteractMode.Present) ChangeMode(InteractMode.TouchPock);
        else Rooms.CloseUI(uiControl);
    }

    /// <summary>Whoever comes back from there is with her again.</summary>
    void OnShopBtnClick()
    {
        // The ID is taken now because the control clears CurrentCharacter when it hides.
        var unit = uiControl.CurrentCharacter?.CharacterFlowID;
        GameManager.GetInstance()!.LeaveOpen(() =>
        {
            // Looks her up among the characters present when the callback runs, and does nothing
            // if she is not there.
            var residents = Core.GetSystem<DormCharacterModelSystem>()!.GetCurrentCharacters();
            residents.FirstOrDefault(one => one.CharacterFlowID == unit)?.OnClick();
        });
        ButtonFunctionTools.OpenShopUI();
    }
}
