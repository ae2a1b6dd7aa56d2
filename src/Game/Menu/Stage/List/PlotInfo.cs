/*
 * Fills a road point from its table row and the player's progress, and repeats this after the
 * story has been played to update the marks.
 */
using Kelto.Networking;

namespace Kelto.MainScene;

/// <summary>A side story on the road, next to the stage to which it belongs. A tap plays it.</summary>
public sealed class PlotInfo : InfoBase<Plot>
{
    [Authored] public Sprite defaultSprite = null!, selectedSprite = null!;
    [Authored] public SceneObject newMark = null!, finishedMark = null!;

    static IllustrationNetwork Stories => User.IllustrationNetwork;

    PlotPreset Row => PlotPreset.Instance.Find(ID)!;

    public override void SetPresetData(int id)
    {
        // Must run first: it sets ID, by which Row finds the name and picture.
        base.SetPresetData(id);
        // A story without an entry gives null and is marked as new.
        Data = Stories.PlotDict.GetValueOrDefault(id);
        (newMark.ActiveSelf, finishedMark.ActiveSelf) = (Data?.IsFinished != true, Data?.IsFinished == true);
        ShowFace(Row.plotIcon.Replace("_card", "_icon"));
        OnDefault(null);
        // Show swaps the plate before it starts the story; the setup afterwards restores the
        // default plate.
        m_btn.Clicked = () => OnSelected(() => PlayStory().Forget());
    }

    public override void SetName(int id) => m_name.Value = Row.plotName;

    public override void OnSelected(Action? completed) => Show(selectedSprite, completed);

    public override void OnDefault(Action? completed) => Show(defaultSprite, completed);

    async Task PlayStory()
    {
        await PlotReplay.Play(Row);
        if (IsRunning) SetPresetData(ID);
    }

    void Show(Sprite plate, Action? completed)
    {
        m_image!.Sprite = plate;
        completed?.Invoke();
    }
}
