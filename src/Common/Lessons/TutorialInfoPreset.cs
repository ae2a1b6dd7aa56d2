namespace Kelto;

/// <summary>Table of tutorial pages. The ID is the value of <see cref="TutorialPresetType"/>.</summary>
[LoadedAt(LoadTime.Login)]
public class TutorialInfoPreset : Preset<TutorialInfoPreset>
{
    public string Form = "";

    /// <summary>Content of the page: names of images for a slide show, or texts for all other forms.</summary>
    public string[] Contents = [];

    /// <summary>ID of the next page; 0 for none.</summary>
    public int Next;

    public TutorialImageShowForm GetForm(int i_type) => Parser.ToEnum(DictID[i_type].Form, TutorialImageShowForm.SlideShow);
}
