namespace Kelto.DormScene;

/// <summary>Behavior of a character in the close view. It greets the player, looks around and plays idle gestures.</summary>
sealed class CloseViewBehavior(DormCharacter character)
{
    /// <summary>Facial expression while the character plays no special animation.</summary>
    const FaceExpressionBattle Expression = FaceExpressionBattle.Face2;

    /// <summary>Minimum (X) and maximum (Y) time for which the character looks at the player, in seconds.</summary>
    static readonly Vector2 lookDuration = new(4, 8);

    /// <summary>Minimum (X) and maximum (Y) time for which the character looks at another character, in seconds.</summary>
    static readonly Vector2 glanceDuration = new(0.7f, 1.5f);

    /// <summary>Minimum (X) and maximum (Y) time without touch or movement until the character plays a gesture, in seconds.</summary>
    static readonly Vector2 gesturePause = new(7, 13);

    static readonly string[] idleGestures = ["StandShow01", "StandShow02", "StandShow04"];

    float nextGlance, glanceEnd, nextGesture;
    bool wasTouched;
    Transform? glanceTarget;

    /// <summary>Animations that the character starts by itself. A touch can interrupt them.</summary>
    public static IEnumerable<string> Gestures { get; } = ["Hello01", "Hello02", "Hello03", .. idleGestures];

    static InteractUI Screen => Rooms.interactUI.interactUIView;

    Blink? Eyes => character.Object.GetBelow<Blink>();

    public void Greet()
    {
        character.PlayAnimation($"Hello0{character.ReactionID}", playForce: true);
        Core.GetSystem<DormTalkSystem>()!.InteractTalk(character.CharacterPresetID, TalkLineState.SelectCharacter,
            FavorabilitySystem.GetTalkLineRelationShip(character.FriendshipLevel), 2.5f).Forget();
        Eyes?.Resting = Expression;
        RestartGestureTimer();
        wasTouched = false;
        nextGlance = Clock.Time + lookDuration.Y;
    }

    /// <summary>Updates the behavior. Call this each frame.</summary>
    /// <param name="isFree">False while the player touches the character or gives it a gift.</param>
    public void Update(bool isFree)
    {
        if (Clock.Time > nextGlance)
        {
            (glanceEnd, nextGlance) = (Clock.Time + PickDuration(glanceDuration), Clock.Time + PickDuration(lookDuration));
            var others = Core.GetSystem<InteractSystem>()!.GetOthers(character);
            glanceTarget = others.Count == 0 ? null : others[Chance.Between(0, others.Count)].CharacterHead;
        }
        character.LookAt(isFree && Clock.Time < glanceEnd ? glanceTarget : Camera.Main!.Transform, 1);
        var isAtEase = character.IsPlayingAnimation("Idle");
        if (isAtEase && character.Model.currentExpression == FaceExpressionBattle.Face1) character.Model.ChangeFace(Expression);
        if (!isFree && !wasTouched)
        {
            wasTouched = true;
            Screen.ShowHint(null);
        }
        if (!isFree || !isAtEase) RestartGestureTimer();
        else if (Clock.Time > nextGesture)
        {
            character.PlayAnimation(idleGestures[Chance.Between(0, idleGestures.Length)], playForce: true);
            // Show a hint to a player who hardly knows this character and has not touched it yet.
            if (character.ReactionID == 3 && !wasTouched) Screen.ShowHint("摸摸她的頭，或點點她的手臂。");
        }
    }

    public void End()
    {
        Eyes?.Resting = FaceExpressionBattle.Face1;
        character.Model.ChangeFace(FaceExpressionBattle.Face1);
    }

    void RestartGestureTimer() => nextGesture = Clock.Time + PickDuration(gesturePause);

    static float PickDuration(Vector2 range) => Chance.Between(range.X, range.Y);
}
