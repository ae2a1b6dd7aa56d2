namespace Kelto;

/// <summary>How a page of the tutorial is shown.</summary>
public enum TutorialImageShowForm
{
    SlideShow, TalkShow, TipShow,
}
