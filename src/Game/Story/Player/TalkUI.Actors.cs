using Kelto.AssetMenu;
using static Kelto.Pharagraphs;

namespace Kelto;

// Who stands on the stage, and how they stand together.
public sealed partial class TalkUI
{
    /// <summary>From the farthest to whoever speaks; mist drifts between her and the others.</summary>
    const int FirstOrder = 2, NearestOrder = 7;

    /// <summary>How large somebody is who speaks, who is spoken to, and who only hears it.</summary>
    const float NearSize = 1.1f, FrontSize = 1, BackSize = 0.96f;

    /// <summary>How large a foe is who towers between two others.</summary>
    const float Towering = 1.25f;

    /// <summary>How far two stand apart, and how much each further person between them widens the group, and each foe, whose face stays free.</summary>
    const float Pair = 740, More = 170, MoreForFoe = 440;

    /// <summary>How far from the middle, against her place, somebody stands who has the stage to herself.</summary>
    const float Alone = 0.5f;

    /// <summary>How much room there is between those who talk with each other, and between those behind them, who overlap.</summary>
    const float Air = 1.8f, Crowd = 0.7f;

    /// <summary>How much of the way to whoever speaks the viewer goes with her eyes, so that she is seen over her words.</summary>
    const float Follow = 0.6f;

    /// <summary>How far from the middle of the screen somebody is still seen whole, and how much broader foes are.</summary>
    const float Edge = 700, Breadth = 190;

    const float FollowSeconds = 0.9f;

    /// <summary>
    /// How large everybody is for a viewer who takes in the whole place, and how much nearer he comes with each line that somebody goes on talking, and for
    /// what troubles her, and at once for a strong word.
    /// </summary>
    const float FromAfar = 0.92f, Attention = 0.04f, MostAttention = 0.12f, Troubled = 0.14f, Strong = 0.16f;

    /// <summary>How much nearer still he comes to somebody who has the stage to herself, and how far to one side she is while he looks round.</summary>
    const float Intimate = 2, Aside = 420;

    const float ApproachSeconds = 1.8f, StartSeconds = 0.35f;

    /// <summary>How much of all that the place behind them moves, which is farther away.</summary>
    const float Distance = 0.35f;

    /// <summary>Lies over those who do not speak.</summary>
    [Authored] public Color darken = new(0.5f, 0.5f, 0.5f);

    [Authored] public Color normalColor = Color.White;

    /// <summary>Nobody smiles by nature to such music.</summary>
    static readonly string[] graveMusic = ["farewell", "tense"];

    readonly string[] curParagraphsActorCGs = ["", "", "", "", ""];
    readonly HashSet<int> hasSetActorCGIndexs = [];

    /// <summary>Who speaks now, who has come forward to speak last, and whom she answers.</summary>
    ActorPositionProperty? speaker, foremost, answered;

    /// <summary>How much nearer the viewer has come to whoever spoke last.</summary>
    float attention;

    /// <summary>Who speaks from a painting.</summary>
    FullBodyPicture? painted;

    ActorPositionProperty[] Positions => actorManager.m_positionProperties;

    /// <summary>Puts somebody on a place.</summary>
    public async Task ChangeCG(string i_cgName, int i_index)
    {
        if (i_cgName == "") return;
        var (own, position) = (telling, Positions[i_index]);
        if (await LoadLayout(i_cgName) is { } layout)
        {
            if (own != telling) return;
            await actorManager.SetupCG(i_cgName, layout, i_index);
            position.SetOffsetScale(layout.talkSceneOffset, layout.talkSceneImageScale);
        }
        else
        {
            await position.SetImage(i_cgName, ReleaseMode.TalkPlot);
            ResetActorCGTransform(i_index);
        }
        if (own == telling) hasSetActorCGIndexs.Add(i_index);
    }

    public void ResetActorCGTransform(int i_index) => Positions[i_index].ResetOffsetScaleToOriginal();

    public void DarkAllCG()
    {
        foreach (var position in Positions.Where(static position => position.IsTaken)) position.SetColor(darken);
    }

    public void InitCGAct()
    {
        var node = m_nowParagraph!;
        (CG_act Act, float Time)[] acts =
        [
            (node.A_CG_Act, node.A_Act_Time), (node.B_CG_Act, node.B_Act_Time), (node.C_CG_Act, node.C_Act_Time), (node.D_CG_Act, node.D_Act_Time), (node.E_CG_Act, node.E_Act_Time),
        ];
        foreach (var (position, (act, time)) in Positions.Zip(acts))
            switch (act)
            {
                case CG_act.Shake: CGActTool.SlowShake(position.Object, time); break;
                case CG_act.QuickShake: CGActTool.QuickShake(position.Object, time); break;
                case CG_act.Move:
                    position.Leave(time);
                    Look(0, 1, ApproachSeconds);
                    break;
                case CG_act.ReturnMove: CGActTool.MoveBack(position.Object, time); break;
                case CG_act.Sink: CGActTool.Sink(position.Object, time); break;
            }
    }

    /// <summary>One stands in the light and before the others, who look at her.</summary>
    void LightSpeaker()
    {
        var places = curTeamActorPreset is null ? m_nowParagraph!.actor : $"{(char)('A' + curActorIndex)}";
        var shown = Positions.Where(static position => position.IsTaken).ToList();
        speaker = shown.Find(position => places.Any(place => position.Object.Name == $"Actor_{place}_CG"));
        painted.OrNull()?.Face?.Speak(false);
        painted = speaker is null ? scenery.GetAllBelow<FullBodyPicture>().LastOrDefault(person => person.Who.Replace("_full", "_icon") == talkContentPreset!.actorCg) : null;
        // Somebody else has come to where she stood.
        if (foremost?.IsNew == true) foremost = null;
        if (answered?.IsNew == true) answered = null;
        // All turn to whoever speaks, or has just come to them.
        var next = speaker ?? (shown.Count(static position => position.IsNew) == 1 ? shown.Find(static position => position.IsNew) : null);
        attention = speaker is not null && speaker == foremost ? MathF.Min(attention + Attention, MostAttention) : 0;
        if (next != foremost && (next is not null || !shown.Contains(foremost!))) (answered, foremost) = (foremost, next);
        Gather([.. shown.OrderBy(static position => position.Home)]);
        var isGrave = foremost.OrNull()?.IsGrave == true || graveMusic.Contains(m_nowParagraph!.BGM is { Length: > 0 } music ? music : lastBgmName);
        foreach (var position in shown) position.Attend(position == speaker, isGrave);
    }

    /// <summary>Two who talk stand face to face, with air between them. The others stand behind, closer together, and look at whoever speaks.</summary>
    /// <param name="row">From left to right.</param>
    void Gather(List<ActorPositionProperty> row)
    {
        if (row.Count == 0)
        {
            Look(painted?.Eyes.X ?? 0, painted is null ? FromAfar : 1, ApproachSeconds);
            return;
        }
        // As long as nobody has spoken, one looks at the foe; as long as nobody has answered, whoever is farthest away is spoken to.
        var first = foremost ?? row.Find(static position => !position.IsAlive) ?? row[0];
        var second = answered is not null && answered != first && row.Contains(answered) ? answered : row.MaxBy(position => MathF.Abs(position.Home - first.Home))!;
        var places = Spread(row, position => position == first || position == second);
        var order = FirstOrder;
        foreach (var position in row.OrderBy(static position => position.IsAlive).ThenBy(position => position == first ? 2 : position == second ? 1 : 0))
        {
            var (isInFront, x) = (position == first || position == second, places[position]);
            var other = first == second ? 0 : places[position == first ? second : first];
            position.LooksRight = x < other;
            position.FacesRight = isInFront ? x < other : x < 0;
            position.Stand(x, !position.IsAlive ? IsBetween(position) ? Towering : 1 : position == foremost ? NearSize : isInFront ? FrontSize : BackSize);
            position.SetColor(position == speaker || speaker is null && isInFront ? normalColor : isInFront ? darken : darken * darken);
            position.SetOrder(position == foremost && position.IsAlive ? NearestOrder : order++);
        }
        if (speaker is not null) Listen(speaker, places);
        else if (row.Count == 1) Look(places[first] - Aside, FromAfar, ApproachSeconds);
        else Look(places[first] / 2, (1 + FromAfar) / 2, ApproachSeconds);

        bool IsBetween(ActorPositionProperty position) => position != row[0] && position != row[^1];
    }

    /// <summary>The viewer turns to whoever speaks, nearer the longer she does, and the more it matters to her.</summary>
    void Listen(ActorPositionProperty who, Dictionary<ActorPositionProperty, float> places)
    {
        var isAlone = places.Count == 1;
        var isStrong = who.IsStirred && talkContentPreset!.Content.Contains('！');
        var nearness = 1 + (isStrong ? Strong : who.IsTroubled ? Troubled : attention) * (isAlone ? Intimate : 1);
        // Nobody is cut by the edge because somebody on the other side speaks.
        var room = MathF.Max(Edge - places.Max(static place => MathF.Abs(place.Value) + (place.Key.IsAlive ? 0 : Breadth)) * nearness, 0) / Follow;
        Look(isAlone ? places[who] : Math.Clamp(places[who], -room, room), nearness, isStrong ? StartSeconds : ApproachSeconds);
    }

    /// <summary>The viewer turns to a place on the stage, and comes nearer or goes away.</summary>
    void Look(float x, float nearness, float seconds)
    {
        actorManager.Transform.MoveXTo(-x * Follow, FollowSeconds).With(Ease.InOutCubic);
        actorManager.Transform.ScaleTo(nearness, seconds).With(Ease.InOutCubic);
    }

    /// <summary>How far from the middle each of them stands.</summary>
    static Dictionary<ActorPositionProperty, float> Spread(List<ActorPositionProperty> row, Func<ActorPositionProperty, bool> isInFront)
    {
        if (row is [var alone]) return new() { [alone] = alone.Home * Alone };
        var width = Pair + row[1..^1].Sum(static position => position.IsAlive ? More : MoreForFoe);
        var gaps = row.Zip(row.Skip(1), (one, next) => !one.IsAlive || !next.IsAlive ? Air
            : (isInFront(one), isInFront(next)) switch { (true, true) => Air, (false, false) => Crowd, _ => 1 }).ToArray();
        return row.Index().ToDictionary(static one => one.Item, one => (gaps.Take(one.Index).Sum() / gaps.Sum() - 0.5f) * width);
    }

    static async Task<FullBodyCGAssetMenu?> LoadLayout(string name)
        => Assets.Has<FullBodyCGAssetMenu>(name + ".asset") ? await AddressableTools.LoadAssetAsync<FullBodyCGAssetMenu>(name + ".asset", ReleaseMode.TalkPlot) : null;
}
