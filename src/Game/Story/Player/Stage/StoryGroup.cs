namespace Kelto;

/// <summary>
/// Arranges the characters in a story scene. The speaker and the character spoken to are in front and look at each other; the others are behind them.
/// </summary>
sealed class StoryGroup(StoryViewer viewer, Color light, Color shade)
{
    /// <summary>Drawing order of the farthest character and of the speaker. Mist is drawn between the speaker and the other characters.</summary>
    const int FirstOrder = 2, NearestOrder = 7;

    /// <summary>Size of the speaker, of the character spoken to, and of the other listeners, as a factor of the normal size.</summary>
    const float NearSize = 1.12f, FrontSize = 0.98f, BackSize = 0.84f;

    /// <summary>Size of an enemy between two other characters, as a factor of the normal size.</summary>
    const float Towering = 1.25f;

    /// <summary>Distance between two characters, and the additional width for each companion and for each enemy between them, in canvas units.</summary>
    const float Pair = 740, More = 170, MoreForFoe = 470;

    /// <summary>Position of a character who is alone in the scene, as a fraction of the distance from the center to the character's slot.</summary>
    const float Alone = 0.5f;

    /// <summary>
    /// Relative widths of the gaps between characters. <c>Air</c> is for the gaps beside the speaker and between the two sides of the scene, <c>Crowd</c> for
    /// all others, where characters may overlap.
    /// </summary>
    const float Air = 1.8f, Crowd = 0.75f;

    /// <summary>
    /// Distances in canvas units. <c>Edge</c> is the largest distance from the screen center at which a character is completely visible, <c>Half</c> is half
    /// the width of a character, and <c>Breadth</c> is added to it for an enemy.
    /// </summary>
    const float Edge = 700, Half = 150, Breadth = 190;

    /// <summary>Largest distance from the screen center that <see cref="FindRoom"/> uses, in canvas units.</summary>
    const float Reach = 560;

    /// <summary>
    /// Additional zoom of the view; 0.04 enlarges the characters by 4 percent. <c>Attention</c> is added for each further line of the same speaker, up to
    /// <c>MostAttention</c>. <c>Troubled</c> is for a worried speaker, <c>Strong</c> for a loud, emotional line.
    /// </summary>
    const float Attention = 0.04f, MostAttention = 0.12f, Troubled = 0.14f, Strong = 0.16f;

    /// <summary>
    /// Factor for the additional zoom if the speaker is alone in the scene, and distance of a single silent character from the center of the view, in canvas
    /// units.
    /// </summary>
    const float Intimate = 2, Aside = 420;

    /// <summary>The character in front, who is usually the last speaker, and the character who was in front before. Null if there is none.</summary>
    ActorPositionProperty? foremost, answered;

    /// <summary>True if the character in the middle slot belongs to the left side of the scene.</summary>
    bool isMiddleLeft;

    /// <summary>Current additional zoom because the same character continues to speak, from 0 to <see cref="MostAttention"/>.</summary>
    float attention;

    /// <summary>True if the character in front has a serious mood. The other characters then do not smile.</summary>
    public bool IsGrave => foremost.OrNull()?.IsGrave == true;

    public void Forget() => (foremost, answered) = (null, null);

    /// <summary>Arranges all characters for a new line and turns the view to the speaker.</summary>
    /// <param name="isLoud">True if the line contains an exclamation mark.</param>
    public void Gather(List<ActorPositionProperty> people, ActorPositionProperty? speaker, bool isLoud)
    {
        Turn(people, speaker);
        if (people.Count == 0) return;
        List<ActorPositionProperty> row = [.. people.OrderBy(static person => person.Home)];
        var (first, second) = FindPair(row);
        // A new character in the middle slot joins the side opposite the speaker.
        if (row[row.Count / 2] is { Home: 0, IsNew: true }) isMiddleLeft = speaker?.Home > 0;
        var places = Spread(row);
        var fromBehind = row.OrderBy(static person => person.IsAlive).ThenBy(person => person == first ? 2 : person == second ? 1 : 0);
        foreach (var (depth, person) in fromBehind.Index())
        {
            var x = places[person];
            var other = first == second ? 0 : places[person == first ? second : first];
            person.LooksRight = x < other;
            person.FacesRight = IsInFront(person) ? x < other : x < 0;
            person.Stand(x, SizeOf(person));
            person.SetColor(person == speaker || speaker is null && IsInFront(person) ? light : IsInFront(person) ? shade : shade * shade);
            person.SetOrder(person == foremost && person.IsAlive ? NearestOrder : FirstOrder + depth);
        }
        if (speaker is not null) Listen(speaker, places, isLoud && speaker.IsStirred);
        else if (row.Count == 1) viewer.Look(places[first] - Aside, StoryViewer.FromAfar);
        else viewer.Look(places[first] / 2, (1 + StoryViewer.FromAfar) / 2);

        bool IsInFront(ActorPositionProperty person) => person == first || person == second;

        float SizeOf(ActorPositionProperty person)
        {
            if (!person.IsAlive) return person == row[0] || person == row[^1] ? 1 : Towering;
            return person == foremost ? NearSize : IsInFront(person) ? FrontSize : BackSize;
        }
    }

    /// <summary>Returns a horizontal screen position at which a picture hides no character: the middle of the widest gap.</summary>
    public float FindRoom(IEnumerable<ActorPositionProperty> people)
    {
        var (free, widest, room) = (-Reach, 0f, 0f);
        foreach (var (x, half) in people.Select(person => (viewer.Sees(person.Goal), person.IsAlive ? Half : Half + Breadth)).Order().Append((Reach, 0)))
        {
            var middle = (x - half + free) / 2;
            var width = x - half - free - MathF.Abs(middle) / 8; // Prefer gaps near the center.
            if (width > widest) (widest, room) = (width, middle);
            free = MathF.Max(free, x + half);
        }
        return room;
    }

    /// <summary>Updates which character is in front: the speaker, or a single character who has just entered.</summary>
    void Turn(List<ActorPositionProperty> people, ActorPositionProperty? speaker)
    {
        // Another character has taken the slot of the earlier speaker.
        if (foremost?.IsNew == true) foremost = null;
        if (answered?.IsNew == true) answered = null;
        attention = speaker is not null && speaker == foremost ? MathF.Min(attention + Attention, MostAttention) : 0;
        var next = speaker ?? (people.Count(static person => person.IsNew) == 1 ? people.Find(static person => person.IsNew) : null);
        if (next != foremost && (next is not null || !people.Contains(foremost!))) (answered, foremost) = (foremost, next);
    }

    /// <summary>
    /// Returns the two characters in front: the last speaker and the character spoken to.
    /// If nobody has spoken yet, the first is an enemy if there is one. If nobody was in front before, the second is the character farthest from the first.
    /// </summary>
    (ActorPositionProperty First, ActorPositionProperty Second) FindPair(List<ActorPositionProperty> row)
    {
        var first = foremost ?? row.Find(static person => !person.IsAlive) ?? row[0];
        if (answered is not null && answered != first && row.Contains(answered)) return (first, answered);
        return (first, row.MaxBy(person => MathF.Abs(person.Home - first.Home))!);
    }

    /// <summary>Returns the horizontal position of each character, measured from the center of the scene.</summary>
    Dictionary<ActorPositionProperty, float> Spread(List<ActorPositionProperty> row)
    {
        if (row is [var alone]) return new() { [alone] = alone.Home * Alone };
        var width = Pair + row[1..^1].Sum(static person => person.IsAlive ? More : MoreForFoe);
        var gaps = row.Zip(row.Skip(1), (one, next) => IsApart(one) || IsApart(next) || IsLeft(one) != IsLeft(next) ? Air : Crowd).ToArray();
        return row.Index().ToDictionary(static one => one.Item, one => (gaps.Take(one.Index).Sum() / gaps.Sum() - 0.5f) * width);

        bool IsApart(ActorPositionProperty person) => person == foremost || !person.IsAlive;
        bool IsLeft(ActorPositionProperty person) => person.Home < 0 || person.Home == 0 && isMiddleLeft;
    }

    /// <summary>Turns the view to the speaker and zooms in. The zoom is stronger for long speeches and emotional lines.</summary>
    void Listen(ActorPositionProperty who, Dictionary<ActorPositionProperty, float> places, bool isStrong)
    {
        var isAlone = places.Count == 1;
        var nearness = 1 + (isStrong ? Strong : who.IsTroubled ? Troubled : attention) * (isAlone ? Intimate : 1);
        // Limit the movement of the view, so that the characters on the other side stay completely visible.
        var room = MathF.Max(Edge - places.Max(static place => MathF.Abs(place.Value) + (place.Key.IsAlive ? 0 : Breadth)) * nearness, 0) / StoryViewer.Follow;
        viewer.Look(isAlone ? places[who] : Math.Clamp(places[who], -room, room), nearness, isStartled: isStrong);
    }
}
