namespace Kelto.DormScene;

/// <summary>
/// Handles touches of a character in the close view: stroking the hair, patting the head and tapping the arm. The reaction depends on the friendship level.
/// </summary>
sealed class TouchHandler(DormCharacter character)
{
    /// <summary>Length of the pointer movement after which the character ends the stroking, in UI units.</summary>
    const float touchValueMax = 3000;

    /// <summary>
    /// Length of the pointer movement after which a character that hardly knows the player ends the stroking, in UI units. It is so short that the character
    /// reacts at once.
    /// </summary>
    const float StrangerTouchValueMax = 0.1f;

    /// <summary>Minimum horizontal movement that counts as stroking, in UI units.</summary>
    const float MinStroke = 10;

    /// <summary>Horizontal pointer movement at which the character's head is tilted as far as possible, in UI units.</summary>
    const float MaxTiltDistance = 480;

    /// <summary>Maximum rotation of the hand icon, in degrees.</summary>
    const float MaxHandRotation = 8;

    /// <summary>Time for which a tap on the arm shows the hand icon, in seconds. A longer touch has no further effect.</summary>
    const float pockValueMax = 0.2f;

    /// <summary>Maximum duration of a pat on the head, in seconds. A longer touch without movement has no effect.</summary>
    const float MaxPatDuration = 0.3f;

    /// <summary>Minimum time between two stroking sounds, in seconds.</summary>
    const float SoundInterval = 0.6f;

    readonly HashSet<TalkLineState> talks = [];
    bool bTouchOnHead, bTouchOnBody;
    Vector2 startPosition, lastPosition;
    float clickingTime, curTouchValue, curPockValue, nextSound;
    string currentAnimState = "Idle";

    static InteractUI Screen => Rooms.interactUI.interactUIView;

    /// <summary>True if a touch can start a reaction. It can interrupt animations that the character has started by itself.</summary>
    bool CanReact => character.IsPlayingAnimation("Idle") || CloseViewBehavior.Gestures.Any(character.IsPlayingAnimation);

    /// <summary>True while the player touches the character.</summary>
    public bool IsTouching => clickingTime > 0;

    public void Update()
    {
        if (Input.Touches.Count == 0) DoClickUp();
        else if (Input.Touches[0] is { Phase: TouchPhase.Began } began) DoClickDown(began.Position);
        else if (Input.Touches[0] is { Phase: not TouchPhase.Ended } touch) DoClicking(touch.Position);
        else DoClickUp();
    }

    /// <summary>Ends the touch. Also called when the close view closes.</summary>
    public void End()
    {
        if (bTouchOnHead || bTouchOnBody || clickingTime > 0) Screen.EnableInteractable(true);
        (bTouchOnHead, bTouchOnBody, clickingTime, curTouchValue, curPockValue) = (false, false, 0, 0, 0);
        Screen.ShowHand(Screen.touchHand, null);
        Screen.ShowHand(Screen.pockHand, null);
    }

    /// <summary>Converts pixels to UI units. The screen is always 1920 UI units wide.</summary>
    static Vector2 ToUnits(Vector2 pixel) => pixel * 1920 / Engine.Screen.Size.X;

    static bool IsOn(RectTransform area, Vector2 pixel) => Rooms.IsTouchOnUI(area, pixel);

    void DoClickDown(Vector2 pixel)
    {
        if (!CanReact || Hits.First(pixel) is not null) return;
        // Update the touch areas, because the window size may have changed since the last touch.
        Screen.SetupInteractAreaTransform(character);
        (bTouchOnHead, bTouchOnBody) = (IsOn(Screen.HeadAreaRect, pixel), IsOn(Screen.BodyAreaRect, pixel));
        startPosition = lastPosition = ToUnits(pixel);
    }

    void DoClicking(Vector2 pixel)
    {
        if (bTouchOnHead) TouchBehaviorDetect(pixel);
        if (bTouchOnBody) PockBehaviorDetect(pixel);
        clickingTime += Clock.Delta;
    }

    void DoClickUp()
    {
        if (bTouchOnHead && curTouchValue == 0 && clickingTime < MaxPatDuration) Pock();
        End();
        if (!currentAnimState.Contains("Touch")) return;
        currentAnimState = "Idle";
        character.PlayAnimation("Idle");
    }

    /// <summary>Handles stroking, which is a horizontal movement.</summary>
    void TouchBehaviorDetect(Vector2 pixel)
    {
        if (!IsOn(Screen.TouchAreaRect, pixel)) return;
        Screen.EnableInteractable(false);
        var (position, oldPosition, id) = (ToUnits(pixel), lastPosition, character.ReactionID);
        lastPosition = position;
        if (curTouchValue > (id == 3 ? StrangerTouchValueMax : touchValueMax))
        {
            Play($"TouchEnd0{id}");
            ShowComment(TalkLineState.Touch, iconSeconds: 1).Forget();
            Screen.ShowHand(Screen.touchHand, null);
            (bTouchOnHead, curTouchValue) = (false, 0);
            return;
        }

        var movement = position.X - startPosition.X;
        if (MathF.Abs(movement) > MinStroke)
        {
            if (Clock.Time > nextSound)
            {
                AudioController.Instance?.PlaySE("pat").Forget();
                nextSound = Clock.Time + SoundInterval;
            }
            if (id != 3 && clickingTime > 0.1f) character.AddTouchValue(currentAnimState, movement / -MaxTiltDistance, 0.1f);
            if (id == 3 && curTouchValue == 0) Play("TouchStart03");
            curTouchValue += MathF.Abs(position.X - oldPosition.X);
        }
        else if (id != 3 && clickingTime < 0.01f)
        {
            Play($"TouchStart0{id}");
            character.SetupTouchValue(currentAnimState, 0);
        }
        Screen.ShowHand(Screen.touchHand, pixel);
        Screen.touchHand.Transform.LocalAngles = new Vector3(0, 0, Math.Clamp(-movement / MaxTiltDistance, -1, 1) * MaxHandRotation);
    }

    /// <summary>Handles a tap on the arm. Each touch counts once.</summary>
    void PockBehaviorDetect(Vector2 pixel)
    {
        if (!IsOn(Screen.BodyAreaRect, pixel) || curPockValue > pockValueMax)
        {
            Screen.ShowHand(Screen.pockHand, null);
            bTouchOnBody = bTouchOnBody && curPockValue <= pockValueMax;
            return;
        }
        if (curPockValue == 0) Pock();
        Screen.ShowHand(Screen.pockHand, pixel);
        curPockValue += Clock.Delta;
    }

    void Pock()
    {
        AudioController.Instance?.PlaySE("poke").Forget();
        Play($"Pock0{character.ReactionID}");
        ShowComment(TalkLineState.Pock, iconSeconds: 0.5f).Forget();
    }

    void Play(string reaction) => character.PlayAnimation(currentAnimState = reaction, playForce: true);

    /// <summary>Shows a comment of the character, unless the same type of comment is still visible.</summary>
    async Task ShowComment(TalkLineState state, float iconSeconds)
    {
        if (!talks.Add(state)) return;
        Screen.faceSymbol.Show(currentAnimState, character.Personality, iconSeconds);
        await Core.GetSystem<DormTalkSystem>()!.InteractTalk(character.CharacterPresetID, state, FavorabilitySystem.GetTalkLineRelationShip(character.FriendshipLevel), 2);
        talks.Remove(state);
    }
}
