namespace Kelto;

/// <summary>The pages of the tutorial; the keys are those of <see cref="TutorialPresetType"/>.</summary>
[LoadedAt(LoadTime.Login)]
public class TutorialInfoPreset : Preset<TutorialInfoPreset>
{
    public string Form = "";

    /// <summary>The pictures of a slide show, else the texts.</summary>
    public string[] Contents = [];

    /// <summary>The page that follows, 0 for none.</summary>
    public int Next;

    public TutorialImageShowForm GetForm(int i_type) => Parser.ToEnum(DictID[i_type].Form, TutorialImageShowForm.SlideShow);
}
