namespace Baker.Portraits;

/// <summary>An arm from the shoulder to the fingertips, with its sleeve.</summary>
sealed class DrawnArm(Sheet sheet, V shoulder, Gesture gesture)
{
    readonly Ink ink = sheet.Ink;
    readonly Sleeves sleeves = sheet.Sleeves;
    readonly Bones bones = new(shoulder, gesture, sheet.Sleeves.Strong);

    /// <summary>Where a handle runs through her fist, and how it is turned.</summary>
    public V Grip => bones.Wrist - V.Toward(Turn, Hand.Grip * Hand.Size);

    public double Handle => gesture.Handle ?? 0;

    bool IsGloved => sleeves.Glove != "";

    Lacquer Skin => sheet.Color(IsGloved ? sleeves.Glove : "skin");

    bool IsFist => gesture.Handle is not null || gesture.Hand == "fist";

    /// <summary>How far what is in her fist, or would be, is turned from the way her hand points, on the side of her thumb.</summary>
    double Across => Math.IEEERemainder(gesture.Handle is { } handle ? handle + (IsUpright ? 180 : 0) - Turn : gesture.Flip ? -90 : 90, 360);

    bool IsFlipped => IsFist ? Across < 0 : gesture.Flip;

    // One sees the back of a hand whose thumb is toward her.
    Hand Hand => IsFist ? Hand.Fist(Math.Abs(Across), isBack: IsFlipped == sheet.IsArmed) : Hand.Find(gesture.Hand);

    /// <summary>Whether her thumb is above, as on a staff, though what she holds points down.</summary>
    bool IsUpright => Math.Cos(Handle * Math.PI / 180) > 0.5 && Math.Abs(bones.Turn) > 45;

    /// <summary>A wrist bends to hold a handle across the hand.</summary>
    double Turn => bones.Turn + gesture.Bend - (gesture.Handle is { } handle ? 26 * Math.Sin((handle - bones.Turn) * Math.PI / 90) : 0);

    /// <summary>The arm beside her or behind her; only the upper arm when the forearm lies before her.</summary>
    public void Draw(Mark[] held) => Draw(held, upper: true, fore: !gesture.Before);

    public void DrawOver(Mark[] held)
    {
        if (gesture.Before) Draw(held, upper: false, fore: true);
    }

    void Draw(Mark[] held, bool upper, bool fore)
    {
        ink.Inside(Sheet.Trunk, () => ink.Cast(bones.Shape(upper, fore, 8), 10, 24, Ink.Dusk, 0.36));
        if (fore) Hand.Cast(ink, PutHand);
        if (fore && Hand.Round.Length == 0) Hold(held);
        DrawArm(upper, fore);
        if (!fore || Hand.Round.Length == 0) return;
        Hold(held);
        Hand.DrawRound(ink, Skin, IsGloved, PutHand);
    }

    void Hold(Mark[] held)
    {
        if (held.Length > 0) ink.Group("", () => sheet.Draw(held), FormattableString.Invariant($"translate({Grip})"));
    }

    void DrawArm(bool upper, bool fore)
    {
        // Of an arm in a wide sleeve one sees no more than comes out of it.
        if (sleeves.Cut == Cut.Wide && fore)
        {
            new HangingSleeve(sheet, bones).Draw(upper, () =>
            {
                DrawBare(upper: false, fore: true);
                DrawHand();
            });
            return;
        }
        if (sleeves.Cut != Cut.Wide) DrawBare(upper, fore);
        if (fore) DrawHand();
        new SewnSleeve(sheet, bones).Draw(upper, fore);
    }

    void DrawBare(bool upper, bool fore)
    {
        var skin = sheet.Color("skin");
        var shape = bones.Shape(upper, fore);
        ink.Piece(shape, skin, line: 3.4, around: skin.SoftLine, root: 0.1, on: () => ink.TurnSkin(shape, new V(-7.5, -4.5), skin));
    }

    void DrawHand()
    {
        // A wide sleeve slides back from a raised hand.
        var inSleeve = sleeves.Bracer != "" || (sleeves.Cut == Cut.Wide ? bones.Raised < 0.1 : sleeves.Cut != Cut.Short);
        Hand.Draw(ink, Skin, IsGloved, inSleeve && !IsGloved, PutHand);
    }

    V PutHand(V point) => bones.Wrist + new V(IsFlipped ? -point.X : point.X, point.Y).Turned(Turn) * Hand.Size;
}
