namespace Kelto.DormScene;

/// <summary>What a finger does to somebody near by: it strokes her hair, pats her head or taps her arm. How she takes it depends on how well she knows the player.</summary>
sealed class Petting(DormCharacter her)
{
    /// <summary>In units of the interface, to and fro: then she has had enough. Who hardly knows the player has it at once.</summary>
    const float touchValueMax = 3000, StrangerMost = 0.1f;

    /// <summary>The shortest way that is a stroke, and the way to each side after which she leans no farther.</summary>
    const float Stroke = 10, Widest = 480;

    /// <summary>By how many degrees the hand leans with it.</summary>
    const float HandTilt = 8;

    const float pockValueMax = 0.2f, LongestPat = 0.3f, SecondsToASound = 0.6f;

    readonly HashSet<TalkLineState> talks = [];
    bool bTouchOnHead, bTouchOnBody;
    Vector2 startPosition, lastPosition;
    float clickingTime, curTouchValue, curPockValue, nextSound;
    string currentAnimState = "Idle";

    static InteractUI Screen => Rooms.interactUI.interactUIView;

    /// <summary>Whatever she does of her own accord, a touch may interrupt.</summary>
    bool IsAtEase => her.IsPlayingAnimation("Idle") || Attention.Gestures.Any(her.IsPlayingAnimation);

    /// <summary>Whether a hand is on her.</summary>
    public bool IsGoingOn => clickingTime > 0;

    public void Update()
    {
        if (Input.Touches.Count == 0) DoClickUp();
        else if (Input.Touches[0] is { Phase: TouchPhase.Began } began) DoClickDown(began.Position);
        else if (Input.Touches[0] is { Phase: not TouchPhase.Ended } held) DoClicking(held.Position);
        else DoClickUp();
    }

    /// <summary>The finger is taken away, or she goes.</summary>
    public void End()
    {
        if (bTouchOnHead || bTouchOnBody || clickingTime > 0) Screen.EnableInteractable(true);
        (bTouchOnHead, bTouchOnBody, clickingTime, curTouchValue, curPockValue) = (false, false, 0, 0, 0);
        Screen.ShowHand(Screen.touchHand, null);
        Screen.ShowHand(Screen.pockHand, null);
    }

    /// <summary>An interface has 1920 units across, whatever the screen.</summary>
    static Vector2 ToUnits(Vector2 pixel) => pixel * 1920 / Engine.Screen.Size.X;

    static bool IsOn(RectTransform area, Vector2 pixel) => Rooms.IsTouchOnUI(area, pixel);

    void DoClickDown(Vector2 pixel)
    {
        if (!IsAtEase || Hits.First(pixel) is not null) return;
        // The window may have another shape by now.
        Screen.SetupInteractAreaTransform(her);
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
        if (bTouchOnHead && curTouchValue == 0 && clickingTime < LongestPat) Pock();
        End();
        if (!currentAnimState.Contains("Touch")) return;
        currentAnimState = "Idle";
        her.PlayAnimation("Idle");
    }

    /// <summary>Her hair is stroked, sideways.</summary>
    void TouchBehaviorDetect(Vector2 pixel)
    {
        if (!IsOn(Screen.TouchAreaRect, pixel)) return;
        Screen.EnableInteractable(false);
        var (place, before, id) = (ToUnits(pixel), lastPosition, her.ReactionID);
        lastPosition = place;
        if (curTouchValue > (id == 3 ? StrangerMost : touchValueMax))
        {
            Play($"TouchEnd0{id}");
            Answer(TalkLineState.Touch, signStays: 1).Forget();
            Screen.ShowHand(Screen.touchHand, null);
            (bTouchOnHead, curTouchValue) = (false, 0);
            return;
        }

        var way = place.X - startPosition.X;
        if (MathF.Abs(way) > Stroke)
        {
            if (Clock.Time > nextSound)
            {
                AudioController.Instance?.PlaySE("pat").Forget();
                nextSound = Clock.Time + SecondsToASound;
            }
            if (id != 3 && clickingTime > 0.1f) her.AddTouchValue(currentAnimState, way / -Widest, 0.1f);
            if (id == 3 && curTouchValue == 0) Play("TouchStart03");
            curTouchValue += MathF.Abs(place.X - before.X);
        }
        else if (id != 3 && clickingTime < 0.01f)
        {
            Play($"TouchStart0{id}");
            her.SetupTouchValue(currentAnimState, 0);
        }
        Screen.ShowHand(Screen.touchHand, pixel);
        Screen.touchHand.Transform.LocalAngles = new Vector3(0, 0, Math.Clamp(-way / Widest, -1, 1) * HandTilt);
    }

    /// <summary>Somebody taps her arm, once for each touch.</summary>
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
        Play($"Pock0{her.ReactionID}");
        Answer(TalkLineState.Pock, signStays: 0.5f).Forget();
    }

    void Play(string reaction) => her.PlayAnimation(currentAnimState = reaction, playForce: true);

    /// <summary>She says what she thinks of it, unless she is just saying so.</summary>
    async Task Answer(TalkLineState state, float signStays)
    {
        if (!talks.Add(state)) return;
        Screen.faceSymbol.Show(currentAnimState, her.Personality, signStays);
        await Core.GetSystem<DormTalkSystem>()!.InteractTalk(her.CharacterPresetID, state, FavorabilitySystem.GetTalkLineRelationShip(her.Closeness), 2);
        talks.Remove(state);
    }
}
