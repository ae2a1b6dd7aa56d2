namespace Kelto.MainScene;

/// <summary>Tab with the unit's story and the gifts that the unit likes and dislikes.</summary>
public sealed class BioUI : UnitPage
{
    [Authored] public Text m_nameText = null!, m_storyText = null!, m_likeText = null!, m_dislikeText = null!;
    [Authored] public ScrollView storyScroll = null!;

    protected override void ResetSelection() => storyScroll.Position = Vector2.UnitY;

    protected override void Refresh()
        => (m_nameText.Value, m_storyText.Value, m_likeText.Value, m_dislikeText.Value) = (Unit.sbPreset.name, Unit.story, Unit.likedGifts, Unit.dislikedGifts);
}
