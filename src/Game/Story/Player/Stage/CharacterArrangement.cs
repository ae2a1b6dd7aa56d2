namespace Kelto;

/// <summary>
/// Arranges the characters in a story scene. The speaker and the character spoken to are in front and look at each other; the others are behind them.
/// </summary>
sealed class CharacterArrangement(StoryView viewer, Color light, Color shade)
{
    /// <summary>Drawing order of the farthest character and of the speaker. Mist is drawn between the speaker and the other characters.</summary>
    const int FarthestOrder = 2, NearestOrder = 7;

    /// <summary>Size of the speaker, of the character spoken to, and of the other listeners, as a factor of the normal size.</summary>
    const float NearSize = 1.12f, FrontSize = 0.98f, BackSize = 0.84f;

    /// <summary>Size of an enemy between two other characters, as a factor of the normal size.</summary>
    const float MiddleEnemySize = 1.25f;

    /// <summary>Distance between two characters, and the additional width for each companion and for each enemy between them, in canvas units.</summary>
    const float PairDistance = 740, WidthPerCompanion = 170, WidthPerEnemy = 470;

    /// <summary>Position of a character who is alone in the scene, as a fraction of the distance from the center to the character's slot.</summary>
    const float SingleOffset = 0.5f;

    /// <summary>
    /// Relative widths of the gaps between characters. <c>Air</c> is for the gaps beside the speaker and between the two sides of the scene, <c>Crowd</c> for
    /// all others, where characters may overlap.
    /// </summary>
    const float WideGap = 1.8f, NarrowGap = 0.75f;

    /// <summary>
    /// Distances in canvas units. <c>Edge</c> is the largest distance from the screen center at which a character is completely visible, <c>Half</c> is half
    /// the width of a character, and <c>Breadth</c> is added to it for an enemy.
    /// </summary>
    const float MaxVisibleX = 700, HalfWidth = 150, ExtraEnemyWidth = 190;

    /// <summary>Largest distance from the screen center that <see cref="FindFreePosition"/> uses, in canvas units.</summary>
    const float MaxPictureX = 560;

    /// <summary>
    /// Additional zoom of the view; 0.04 enlarges the characters by 4 percent. <c>Attention</c> is added for each further line of the same speaker, up to
    /// <c>MostAttention</c>. <c>Troubled</c> is for a worried speaker, <c>Strong</c> for a loud, emotional line.
    /// </summary>
    const float ZoomPerLine = 0.04f, MaxSpeechZoom = 0.12f, WorriedZoom = 0.14f, EmotionalZoom = 0.16f;

    /// <summary>
    /// Factor for the additional zoom if the speaker is alone in the scene, and distance of a single silent character from the center of the view, in canvas
    /// units.
    /// </summary>
    const float SingleZoomFactor = 2, SilentOffset = 420;

    /// <summary>The character in front, who is usually the last speaker, and the character who was in front before. Null if there is none.</summary>
    ActorPositionProperty? front, previousFront;

    /// <summary>True if the character in the middle slot belongs to the left side of the scene.</summary>
    bool isMiddleLeft;

    /// <summary>Current additional zoom because the same character continues to speak, from 0 to <see cref="MaxSpeechZoom"/>.</summary>
    float speechZoom;

    /// <summary>True if the character in front has a serious mood. The other characters then do not smile.</summary>
    public bool IsSerious => front.OrNull()?.IsSerious == true;

    public void Reset() => (front, previousFront) = (null, null);

    /// <summary>Arranges all characters for a new line and turns the view to the speaker.</summary>
    /// <param name="isLoud">True if the line contains an exclamation mark.</param>
    public void Arrange(List<ActorPositionProperty> characters, ActorPositionProperty? speaker, bool isLoud)
    {
        UpdateFront(characters, speaker);
        if (characters.Count == 0) return;
        List<ActorPositionProperty> row = [.. characters.OrderBy(static person => person.SlotX)];
        var (first, second) = FindFrontPair(row);
        // A new character in the middle slot joins the side opposite the speaker.
        if (row[row.Count / 2] is { SlotX: 0, IsNew: true }) isMiddleLeft = speaker?.SlotX > 0;
        var places = GetPositions(row);
        var fromBehind = row.OrderBy(static person => person.IsAnimated).ThenBy(person => person == first ? 2 : person == second ? 1 : 0);
        foreach (var (depth, person) in fromBehind.Index())
        {
            var x = places[person];
            var other = first == second ? 0 : places[person == first ? second : first];
            person.LooksRight = x < other;
            person.FacesRight = IsInFront(person) ? x < other : x < 0;
            person.Stand(x, SizeOf(person));
            person.SetColor(person == speaker || speaker is null && IsInFront(person) ? light : IsInFront(person) ? shade : shade * shade);
            person.SetOrder(person == front && person.IsAnimated ? NearestOrder : FarthestOrder + depth);
        }
        if (speaker is not null) FocusOnSpeaker(speaker, places, isLoud && speaker.HasStrongMood);
        else if (row.Count == 1) viewer.MoveTo(places[first] - SilentOffset, StoryView.OverviewScale);
        else viewer.MoveTo(places[first] / 2, (1 + StoryView.OverviewScale) / 2);

        bool IsInFront(ActorPositionProperty person) => person == first || person == second;

        float SizeOf(ActorPositionProperty person)
        {
            if (!person.IsAnimated) return person == row[0] || person == row[^1] ? 1 : MiddleEnemySize;
            return person == front ? NearSize : IsInFront(person) ? FrontSize : BackSize;
        }
    }

    /// <summary>Returns a horizontal screen position at which a picture hides no character: the middle of the widest gap.</summary>
    public float FindFreePosition(IEnumerable<ActorPositionProperty> characters)
    {
        var (free, widest, room) = (-MaxPictureX, 0f, 0f);
        foreach (var (x, half) in characters.Select(person => (viewer.ToScreenX(person.TargetX), person.IsAnimated ? HalfWidth : HalfWidth + ExtraEnemyWidth)).Order().Append((MaxPictureX, 0)))
        {
            var middle = (x - half + free) / 2;
            var width = x - half - free - MathF.Abs(middle) / 8; // Prefer gaps near the center.
            if (width > widest) (widest, room) = (width, middle);
            free = MathF.Max(free, x + half);
        }
        return room;
    }

    /// <summary>Updates which character is in front: the speaker, or a single character who has just entered.</summary>
    void UpdateFront(List<ActorPositionProperty> characters, ActorPositionProperty? speaker)
    {
        // Another character has taken the slot of the earlier speaker.
        if (front?.IsNew == true) front = null;
        if (previousFront?.IsNew == true) previousFront = null;
        speechZoom = speaker is not null && speaker == front ? MathF.Min(speechZoom + ZoomPerLine, MaxSpeechZoom) : 0;
        var next = speaker ?? (characters.Count(static person => person.IsNew) == 1 ? characters.Find(static person => person.IsNew) : null);
        if (next != front && (next is not null || !characters.Contains(front!))) (previousFront, front) = (front, next);
    }

    /// <summary>
    /// Returns the two characters in front: the last speaker and the character spoken to.
    /// If nobody has spoken yet, the first is an enemy if there is one. If nobody was in front before, the second is the character farthest from the first.
    /// </summary>
    (ActorPositionProperty First, ActorPositionProperty Second) FindFrontPair(List<ActorPositionProperty> row)
    {
        var first = front ?? row.Find(static person => !person.IsAnimated) ?? row[0];
        if (previousFront is not null && previousFront != first && row.Contains(previousFront)) return (first, previousFront);
        return (first, row.MaxBy(person => MathF.Abs(person.SlotX - first.SlotX))!);
    }

    /// <summary>Returns the horizontal position of each character, measured from the center of the scene.</summary>
    Dictionary<ActorPositionProperty, float> GetPositions(List<ActorPositionProperty> row)
    {
        if (row is [var alone]) return new() { [alone] = alone.SlotX * SingleOffset };
        var width = PairDistance + row[1..^1].Sum(static person => person.IsAnimated ? WidthPerCompanion : WidthPerEnemy);
        var gaps = row.Zip(row.Skip(1), (one, next) => IsApart(one) || IsApart(next) || IsLeft(one) != IsLeft(next) ? WideGap : NarrowGap).ToArray();
        return row.Index().ToDictionary(static one => one.Item, one => (gaps.Take(one.Index).Sum() / gaps.Sum() - 0.5f) * width);

        bool IsApart(ActorPositionProperty person) => person == front || !person.IsAnimated;
        bool IsLeft(ActorPositionProperty person) => person.SlotX < 0 || person.SlotX == 0 && isMiddleLeft;
    }

    /// <summary>Turns the view to the speaker and zooms in. The zoom is stronger for long speeches and emotional lines.</summary>
    void FocusOnSpeaker(ActorPositionProperty speaker, Dictionary<ActorPositionProperty, float> positions, bool isStrong)
    {
        var isAlone = positions.Count == 1;
        var nearness = 1 + (isStrong ? EmotionalZoom : speaker.IsWorried ? WorriedZoom : speechZoom) * (isAlone ? SingleZoomFactor : 1);
        // Limit the movement of the view, so that the characters on the other side stay completely visible.
        var room = MathF.Max(MaxVisibleX - positions.Max(static place => MathF.Abs(place.Value) + (place.Key.IsAnimated ? 0 : ExtraEnemyWidth)) * nearness, 0) / StoryView.FollowFraction;
        viewer.MoveTo(isAlone ? positions[speaker] : Math.Clamp(positions[speaker], -room, room), nearness, isQuick: isStrong);
    }
}
