namespace Kelto.DormScene;

/// <summary>How somebody is with the player who has come up to her: she greets as she feels about her, and then is never quite still.</summary>
sealed class Attention(DormCharacter her)
{
    /// <summary>She smiles as long as nothing else moves her.</summary>
    const FaceExpressionBattle Mood = FaceExpressionBattle.Face2;

    /// <summary>How long she looks at the player, and how long elsewhere, in seconds.</summary>
    static readonly Vector2 looks = new(4, 8), glances = new(0.7f, 1.5f);

    /// <summary>So long after she was last touched, or has moved, she stretches or whatever comes to her mind.</summary>
    static readonly Vector2 rests = new(7, 13);

    static readonly string[] whims = ["StandShow01", "StandShow02", "StandShow04"];

    float nextGlance, looksBack, nextWhim;
    bool wasTouched;
    Transform? elsewhere;

    /// <summary>What she does of her own accord.</summary>
    public static IEnumerable<string> Gestures { get; } = ["Hello01", "Hello02", "Hello03", .. whims];

    static InteractUI Screen => Rooms.interactUI.interactUIView;

    Blink? Eyes => her.Object.GetBelow<Blink>();

    public void Greet()
    {
        her.PlayAnimation($"Hello0{her.ReactionID}", playForce: true);
        Core.GetSystem<DormTalkSystem>()!.InteractTalk(her.CharacterPresetID, TalkLineState.SelectCharacter, FavorabilitySystem.GetTalkLineRelationShip(her.Closeness), 2.5f).Forget();
        Eyes?.Resting = Mood;
        Rest();
        wasTouched = false;
        nextGlance = Clock.Time + looks.Y;
    }

    /// <param name="isFree">Nobody touches her, and she is given nothing.</param>
    public void Update(bool isFree)
    {
        if (Clock.Time > nextGlance)
        {
            (looksBack, nextGlance) = (Clock.Time + In(glances), Clock.Time + In(looks));
            var others = Core.GetSystem<InteractSystem>()!.GetOthers(her);
            elsewhere = others.Count == 0 ? null : others[Chance.Between(0, others.Count)].CharacterHead;
        }
        her.LookAt(isFree && Clock.Time < looksBack ? elsewhere : Camera.Main!.Transform, 1);
        var isAtEase = her.IsPlayingAnimation("Idle");
        if (isAtEase && her.Model.currentExpression == FaceExpressionBattle.Face1) her.Model.ChangeFace(Mood);
        if (!isFree && !wasTouched)
        {
            wasTouched = true;
            Screen.ShowHint(null);
        }
        if (!isFree || !isAtEase) Rest();
        else if (Clock.Time > nextWhim)
        {
            her.PlayAnimation(whims[Chance.Between(0, whims.Length)], playForce: true);
            // Who hardly knows her may not know how to begin.
            if (her.ReactionID == 3 && !wasTouched) Screen.ShowHint("摸摸她的頭，或點點她的手臂。");
        }
    }

    public void End()
    {
        Eyes?.Resting = FaceExpressionBattle.Face1;
        her.Model.ChangeFace(FaceExpressionBattle.Face1);
    }

    void Rest() => nextWhim = Clock.Time + In(rests);

    static float In(Vector2 span) => Chance.Between(span.X, span.Y);
}
