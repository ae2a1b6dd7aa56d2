namespace Kelto;

/// <summary>How people stand together on the stage of a story: two who talk face to face, the others behind them.</summary>
sealed class StoryGroup(StoryViewer viewer, Color light, Color shade)
{
    /// <summary>From the farthest to whoever speaks; mist drifts between her and the others.</summary>
    const int FirstOrder = 2, NearestOrder = 7;

    /// <summary>How large somebody is who speaks, who is spoken to, and who only hears it.</summary>
    const float NearSize = 1.12f, FrontSize = 0.98f, BackSize = 0.84f;

    /// <summary>How large a foe is who towers between two others.</summary>
    const float Towering = 1.25f;

    /// <summary>How far two stand apart, and how much each further person between them widens the group, and each foe, whose face stays free.</summary>
    const float Pair = 740, More = 170, MoreForFoe = 470;

    /// <summary>How far from the middle, against her place, somebody stands who has the stage to herself.</summary>
    const float Alone = 0.5f;

    /// <summary>How much room there is between the two sides and beside whoever speaks, and between others, who overlap.</summary>
    const float Air = 1.8f, Crowd = 0.75f;

    /// <summary>How far from the middle of the screen somebody is still seen whole, and how much room she takes to each side, and foes besides.</summary>
    const float Edge = 700, Half = 150, Breadth = 190;

    /// <summary>How far from the middle a thing may reach into a gap at the edge.</summary>
    const float Reach = 560;

    /// <summary>How much nearer the viewer comes with each line that somebody goes on talking, for what troubles her, and at once for a strong word.</summary>
    const float Attention = 0.04f, MostAttention = 0.12f, Troubled = 0.14f, Strong = 0.16f;

    /// <summary>How much nearer still he comes to somebody who has the stage to herself, and how far to one side she is while he looks round.</summary>
    const float Intimate = 2, Aside = 420;

    /// <summary>Who has come forward to speak last, and whom she answers.</summary>
    ActorPositionProperty? foremost, answered;

    /// <summary>On which side somebody stands whose place is in the middle.</summary>
    bool isMiddleLeft;

    /// <summary>How much nearer the viewer has come to whoever spoke last.</summary>
    float attention;

    /// <summary>Nobody smiles at what was said last.</summary>
    public bool IsGrave => foremost.OrNull()?.IsGrave == true;

    public void Forget() => (foremost, answered) = (null, null);

    /// <summary>Puts everybody where she belongs at a new line.</summary>
    /// <param name="isLoud">What is said has a strong word.</param>
    public void Gather(List<ActorPositionProperty> people, ActorPositionProperty? speaker, bool isLoud)
    {
        Turn(people, speaker);
        if (people.Count == 0) return;
        List<ActorPositionProperty> row = [.. people.OrderBy(static person => person.Home)];
        var (first, second) = FindPair(row);
        // She joins those who listen.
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

    /// <summary>Where on the screen a thing can be shown and hides nobody: in the middle of the widest gap.</summary>
    public float FindRoom(IEnumerable<ActorPositionProperty> people)
    {
        var (free, widest, room) = (-Reach, 0f, 0f);
        foreach (var (x, half) in people.Select(person => (viewer.Sees(person.Goal), person.IsAlive ? Half : Half + Breadth)).Order().Append((Reach, 0)))
        {
            var middle = (x - half + free) / 2;
            var width = x - half - free - MathF.Abs(middle) / 8; // Of two alike, the one nearer to the middle.
            if (width > widest) (widest, room) = (width, middle);
            free = MathF.Max(free, x + half);
        }
        return room;
    }

    /// <summary>All turn to whoever speaks, or has just come to them.</summary>
    void Turn(List<ActorPositionProperty> people, ActorPositionProperty? speaker)
    {
        // Somebody else has come to where she stood.
        if (foremost?.IsNew == true) foremost = null;
        if (answered?.IsNew == true) answered = null;
        attention = speaker is not null && speaker == foremost ? MathF.Min(attention + Attention, MostAttention) : 0;
        var next = speaker ?? (people.Count(static person => person.IsNew) == 1 ? people.Find(static person => person.IsNew) : null);
        if (next != foremost && (next is not null || !people.Contains(foremost!))) (answered, foremost) = (foremost, next);
    }

    /// <summary>As long as nobody has spoken, one looks at the foe; as long as nobody has answered, whoever is farthest away is spoken to.</summary>
    (ActorPositionProperty First, ActorPositionProperty Second) FindPair(List<ActorPositionProperty> row)
    {
        var first = foremost ?? row.Find(static person => !person.IsAlive) ?? row[0];
        if (answered is not null && answered != first && row.Contains(answered)) return (first, answered);
        return (first, row.MaxBy(person => MathF.Abs(person.Home - first.Home))!);
    }

    /// <summary>How far from the middle each of them stands.</summary>
    Dictionary<ActorPositionProperty, float> Spread(List<ActorPositionProperty> row)
    {
        if (row is [var alone]) return new() { [alone] = alone.Home * Alone };
        var width = Pair + row[1..^1].Sum(static person => person.IsAlive ? More : MoreForFoe);
        var gaps = row.Zip(row.Skip(1), (one, next) => IsApart(one) || IsApart(next) || IsLeft(one) != IsLeft(next) ? Air : Crowd).ToArray();
        return row.Index().ToDictionary(static one => one.Item, one => (gaps.Take(one.Index).Sum() / gaps.Sum() - 0.5f) * width);

        bool IsApart(ActorPositionProperty person) => person == foremost || !person.IsAlive;
        bool IsLeft(ActorPositionProperty person) => person.Home < 0 || person.Home == 0 && isMiddleLeft;
    }

    /// <summary>The viewer turns to whoever speaks, nearer the longer she does, and the more it matters to her.</summary>
    void Listen(ActorPositionProperty who, Dictionary<ActorPositionProperty, float> places, bool isStrong)
    {
        var isAlone = places.Count == 1;
        var nearness = 1 + (isStrong ? Strong : who.IsTroubled ? Troubled : attention) * (isAlone ? Intimate : 1);
        // Nobody is cut by the edge because somebody on the other side speaks.
        var room = MathF.Max(Edge - places.Max(static place => MathF.Abs(place.Value) + (place.Key.IsAlive ? 0 : Breadth)) * nearness, 0) / StoryViewer.Follow;
        viewer.Look(isAlone ? places[who] : Math.Clamp(places[who], -room, room), nearness, isStartled: isStrong);
    }
}
