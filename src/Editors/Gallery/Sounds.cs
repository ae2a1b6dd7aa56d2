namespace Kelto.Editors;

/// <summary>Plays all sounds and music tracks, and the trailer, so that their authors can check them.</summary>
public sealed class Sounds : Component, IListSource
{
    string[] names = [];

    [Authored] public RecycledList list = null!;
    [Authored] public AudioSource source = null!;
    [Authored] public Text title = null!;
    [Authored] public Slider place = null!;
    [Authored] public MoviePlayer movie = null!;
    [Authored] public RawImage screen = null!;
    [Authored] public Image sign = null!;

    public void PlayMovie()
    {
        movie.Play();
        sign.Enabled = false;
    }

    /// <summary>Continues the sound at the position of the slider.</summary>
    public void Wind() => source.Time = place.Value * (source.Clip?.Length ?? 0);

    int IListSource.GetItemCount() => names.Length;

    void IListSource.SetCell(SceneObject cell, int index)
    {
        cell.GetBelow<Text>()!.Value = names[index];
        cell.Get<Button>()!.Clicked = () => Play(names[index]).Forget();
    }

    protected override void OnStarted()
    {
        screen.Picture = movie.Picture;
        movie.Ended = () => sign.Enabled = true;
        // A sound can have several keys. Only its own key begins with a small letter, so each sound is listed once.
        names = [.. Content.Catalog.Entries.Where(entry => entry.Kind == "sound" && char.IsLower(entry.Key[0])).Select(entry => entry.Key).Order(StringComparer.Ordinal)];
        list.Source = this;
        list.Reload();
    }

    protected override void OnUpdate()
    {
        if (source.Clip is { } clip) place.SetQuietly(source.Time / clip.Length);
    }

    async Task Play(string name)
    {
        source.Clip = await Assets.Load<AudioClip>(name);
        source.Play();
        title.Value = name;
    }
}
