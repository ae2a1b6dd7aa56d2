namespace Kelto;

/// <summary>How a tutorial page is displayed.</summary>
public enum TutorialImageShowForm
{
    SlideShow, TalkShow, TipShow,
}
