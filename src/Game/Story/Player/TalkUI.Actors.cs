using Kelto.AssetMenu;
using static Kelto.Pharagraphs;

namespace Kelto;

// Characters in the story scene, and the current speaker.
public sealed partial class TalkUI
{
    /// <summary>Tint of the characters who do not speak.</summary>
    [Authored] public Color darken = new(0.5f, 0.5f, 0.5f);

    [Authored] public Color normalColor = Color.White;

    /// <summary>Names of serious music tracks. While one of them plays, characters look calm instead of smiling.</summary>
    static readonly string[] seriousMusic = ["farewell", "tense"];

    readonly string[] curParagraphsActorCGs = ["", "", "", "", ""];
    readonly HashSet<int> hasSetActorCGIndexs = [];

    StoryView storyView = null!;
    CharacterArrangement group = null!;

    /// <summary>The character who speaks the current line; null if the speaker is not in a character slot.</summary>
    ActorPositionProperty? speaker;

    /// <summary>Portrait of the current speaker if it is part of the background scene and not in a character slot; otherwise null.</summary>
    FullBodyPicture? backgroundSpeaker;

    ActorPositionProperty[] Positions => actorManager.m_positionProperties;

    /// <summary>Loads the picture of a character into the character slot with this index. Does nothing if the name is empty.</summary>
    public async Task ChangeCG(string i_cgName, int i_index)
    {
        if (i_cgName == "") return;
        var (currentStory, position) = (storyCount, Positions[i_index]);
        if (await LoadPortraitLayout(i_cgName) is { } layout)
        {
            if (currentStory != storyCount) return;
            await actorManager.SetupCG(i_cgName, layout, i_index);
            position.SetOffsetScale(layout.talkSceneOffset, layout.talkSceneImageScale);
        }
        else
        {
            await position.SetImage(i_cgName, ReleaseMode.TalkPlot);
            ResetActorCGTransform(i_index);
        }
        if (currentStory == storyCount) hasSetActorCGIndexs.Add(i_index);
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
                    storyView.MoveTo(0, 1);
                    break;
                case CG_act.ReturnMove: CGActTool.MoveBack(position.Object, time); break;
                case CG_act.Sink: CGActTool.Sink(position.Object, time); break;
            }
    }

    /// <summary>Highlights the speaker and moves the speaker to the front. The other characters turn to the speaker.</summary>
    void HighlightSpeaker()
    {
        var (node, line) = (m_nowParagraph!, talkContentPreset!);
        var speakerSlots = curTeamActorPreset is null ? node.actor : $"{(char)('A' + curActorIndex)}";
        var present = Positions.Where(static position => position.IsTaken).ToList();
        speaker = present.Find(position => speakerSlots.Any(slot => position.Object.Name == $"Actor_{slot}_CG"));
        backgroundSpeaker.OrNull()?.Face?.Speak(false);
        backgroundSpeaker = speaker is null ? scenery.GetAllBelow<FullBodyPicture>().LastOrDefault(portrait => portrait.PortraitName.Replace("_full", "_icon") == line.actorCg) : null;
        group.Arrange(present, speaker, isLoud: line.Content.Contains('！'));
        if (present.Count == 0) storyView.MoveTo(backgroundSpeaker?.Eyes.X ?? 0, backgroundSpeaker is null ? StoryView.OverviewScale : 1);
        var isGrave = group.IsSerious || seriousMusic.Contains(node.BGM is { Length: > 0 } music ? music : lastBgmName);
        foreach (var position in present) position.UpdateExpression(position == speaker, isGrave);
    }

    static async Task<FullBodyCGAssetMenu?> LoadPortraitLayout(string name)
        => Assets.Has<FullBodyCGAssetMenu>(name + ".asset") ? await AddressableTools.LoadAssetAsync<FullBodyCGAssetMenu>(name + ".asset", ReleaseMode.TalkPlot) : null;
}
