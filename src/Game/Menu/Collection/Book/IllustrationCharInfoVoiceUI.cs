/*
 * Flattens the companion's talk rows into single lines and feeds them to a recycled list, which
 * asks for cells by index. A tap passes that index to Speak, which drives the bubble, the
 * portrait's mood and the playing marks. The field speaking holds the active index, or -1 for
 * none, so cells filled later show the right mark.
 */
namespace Kelto.MainScene;

/// <summary>Lists all voice lines of the companion. A tap on an unlocked line shows its text in a speech bubble.</summary>
public sealed class IllustrationCharInfoVoiceUI : IllustrationInfoPage, IListSource
{
    const string DefaultMood = "smile";

    [Authored] public RecycledList list = null!;

    List<(TalkLinePreset Row, int Index)> lines = [];
    int speaking = -1;

    int IListSource.GetItemCount() => lines.Count;

    void IListSource.SetCell(SceneObject cell, int index)
    {
        var (row, number) = lines[index];
        var isLocked = !User.IllustrationNetwork.Illustration.TalkLineGetList.Contains(row.ID);
        cell.Get<IllustrationInfoVoiceUI>()!.SetupUI($"{row.type} {number + 1}", isLocked ? GetCondition(row) : "", isLocked, index == speaking, () => Speak(index));
    }

    public override void Close()
    {
        CharacterInfo.bubble.HideImmediately();
        base.Close();
    }

    protected override void RefreshUI()
    {
        // Two rows with 2 and 1 lines give (A,0), (A,1), (B,0); the third cell is then numbered 1.
        lines = [.. TalkLinePreset.Instance.Datas.Where(row => row.characterPresetID == CharacterInfo.curSBPreset!.ID).SelectMany(static row => row.generallines.Select((_, index) => (row, index)))];
        list.Source = this;
        list.Reload();
        list.Get<ScrollView>()!.Position = Vector2.UnitY;
    }

    void Speak(int index)
    {
        var (row, number) = lines[index];
        CharacterInfo.bubble.Show(row.generallines[number], () => SetSpeaking(-1, DefaultMood));
        // Must follow Show: if that ends an earlier line, its callback resets the state, which
        // this call then overwrites.
        SetSpeaking(index, row.moods.ElementAtOrDefault(number) ?? DefaultMood);
    }

    void SetSpeaking(int index, string mood)
    {
        speaking = index;
        CharacterInfo.picture.Mood = mood;
        CharacterInfo.picture.Face?.Speak(index >= 0);
        foreach (var (other, cell) in list.Cells) cell.Get<IllustrationInfoVoiceUI>()!.SetAsPlaying(other == speaking);
    }

    /// <summary>
    /// The affection level takes precedence over the skin when a row has both.
    /// </summary>
    static string GetCondition(TalkLinePreset row)
        => row.sbFavLevel != 0 ? $"- 好感度需到達{row.sbFavLevel}" : row.skin != 0 ? $" - 需購買【{SkinPreset.Instance.Find(row.skin)?.skinName}】時裝" : "";
}
