using Kelto.AssetMenu;
using static Kelto.Pharagraphs;

namespace Kelto;

// Who stands on the stage, and how they stand together.
public sealed partial class TalkUI
{
    const float ActorSeconds = 0.7f;

    /// <summary>From the farthest to whoever speaks; mist drifts between her and the others.</summary>
    const int FirstOrder = 2, NearestOrder = 7;

    /// <summary>How large somebody is who speaks.</summary>
    const float NearSize = 1.22f;

    /// <summary>How much more room there is beside her than between others.</summary>
    const float Room = 1.8f;

    /// <summary>How far from the middle up to three people stand; more need all of the stage.</summary>
    const float Together = 0.84f;

    /// <summary>How much of the way to whoever speaks the viewer goes with her eyes, so that she is seen over her words.</summary>
    const float Follow = 0.6f;

    const float FollowSeconds = 0.9f;

    /// <summary>How large everybody is for a viewer who takes in the whole place, and how much nearer he comes with each line that somebody goes on talking.</summary>
    const float FromAfar = 0.92f, Attention = 0.03f, MostAttention = 0.12f;

    const float ApproachSeconds = 1.8f;

    /// <summary>How much of all that the place behind them moves, which is farther away.</summary>
    const float Distance = 0.35f;

    /// <summary>Lies over those who do not speak.</summary>
    [Authored] public Color darken = new(0.5f, 0.5f, 0.5f);

    [Authored] public Color normalColor = Color.White;

    /// <summary>Nobody smiles by nature to such music.</summary>
    static readonly string[] graveMusic = ["farewell", "tense"];

    readonly string[] curParagraphsActorCGs = ["", "", "", "", ""];
    readonly HashSet<int> hasSetActorCGIndexs = [];

    /// <summary>Who speaks now, and who has come forward to speak last.</summary>
    ActorPositionProperty? speaker, foremost;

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
        foreach (var position in Positions.Where(static position => position.Object.ActiveSelf)) position.SetColor(darken);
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
                case CG_act.Move: CGActTool.Move(position.Object, time); break;
                case CG_act.ReturnMove: CGActTool.MoveBack(position.Object, time); break;
                case CG_act.Sink: CGActTool.Sink(position.Object, time); break;
            }
    }

    /// <summary>One stands in the light and before the others, who look at her.</summary>
    void LightSpeaker()
    {
        var places = curTeamActorPreset is null ? m_nowParagraph!.actor : $"{(char)('A' + curActorIndex)}";
        var shown = Positions.Where(static position => position.Object.ActiveSelf).ToList();
        speaker = shown.Find(position => places.Any(place => position.Object.Name == $"Actor_{place}_CG"));
        painted.OrNull()?.Face?.Speak(false);
        painted = speaker is null ? scenery.GetAllBelow<FullBodyPicture>().LastOrDefault(person => person.Who.Replace("_full", "_icon") == talkContentPreset!.actorCg) : null;
        if (speaker is not null || !shown.Contains(foremost!))
        {
            attention = speaker is not null && speaker == foremost ? MathF.Min(attention + Attention, MostAttention) : 0;
            foremost = speaker;
        }
        Gather(shown);
        if (speaker is not null)
        {
            foreach (var position in shown.Where(position => position != speaker)) position.looksRight = PlaceOf(position) < PlaceOf(speaker);
            // The one in the middle still looks at whoever spoke last.
            if (PlaceOf(speaker) != 0 || shown.Count == 1) speaker.looksRight = PlaceOf(speaker) < 0;
        }
        var isGrave = foremost.OrNull()?.IsGrave == true || graveMusic.Contains(m_nowParagraph!.BGM is { Length: > 0 } music ? music : lastBgmName);
        foreach (var position in shown) position.Attend(position == speaker, isGrave);
    }

    /// <summary>They stand near and far, and make room for whoever spoke last, to whom the viewer looks.</summary>
    void Gather(List<ActorPositionProperty> shown)
    {
        var places = Spread(shown);
        var middle = painted?.Eyes.X ?? (foremost is null ? 0 : places[foremost]);
        actorManager.Transform.MoveXTo(-middle * Follow, FollowSeconds).With(Ease.InOutCubic);
        actorManager.Transform.ScaleTo(shown.Count == 0 && painted is null ? FromAfar : 1 + attention, ApproachSeconds).With(Ease.InOutCubic);
        var order = FirstOrder;
        foreach (var position in shown.OrderBy(static position => position.IsAlive).ThenBy(static position => position.nearness))
        {
            position.Stand(position == foremost ? NearSize : position.nearness, places[position] - PlaceOf(position));
            position.SetColor(position == speaker ? normalColor : darken);
            position.SetOrder(position == foremost && position.IsAlive ? NearestOrder : order++);
        }
    }

    /// <summary>They stand a little more evenly than their places do, so that nobody hides another's face.</summary>
    Dictionary<ActorPositionProperty, float> Spread(List<ActorPositionProperty> shown)
    {
        if (shown.Count < 3) return shown.ToDictionary(static position => position, static position => PlaceOf(position) * Together);
        var row = shown.OrderBy(PlaceOf).ToArray();
        var (left, right) = (PlaceOf(row[0]), PlaceOf(row[^1]));
        var width = (right - left) * (row.Length == 3 ? Together : 1);
        var even = width / (row.Length - 1);
        var gaps = row.Zip(row.Skip(1), (one, next) => (PlaceOf(next) - PlaceOf(one) + even) * (one == foremost || next == foremost ? Room : 1)).ToArray();
        return row.Index().ToDictionary(static one => one.Item, one => (left + right) / 2 + (gaps.Take(one.Index).Sum() / gaps.Sum() - 0.5f) * width);
    }

    static float PlaceOf(ActorPositionProperty position) => position.Transform.LocalPosition.X;

    static async Task<FullBodyCGAssetMenu?> LoadLayout(string name)
        => Assets.Has<FullBodyCGAssetMenu>(name + ".asset") ? await AddressableTools.LoadAssetAsync<FullBodyCGAssetMenu>(name + ".asset", ReleaseMode.TalkPlot) : null;
}
