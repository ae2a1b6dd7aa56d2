/*
 * Fills a list with the names of the effect templates and plays the chosen one on the character
 * whose portrait is on. OnStarted sorts each name into a group, then loads the characters in the
 * background, and Play waits for them. A simple effect is started once, while a state runs as the
 * routine Last until the next Play stops it. Both go through Begin, which records every copy in
 * begun so that a later Play can destroy it.
 */
using System.Collections;

namespace Kelto.Editors;

/// <summary>
/// Lists all battle effects. A tap on one plays it on a character, in the colour of the selected element, and takes a series of pictures of it.
/// </summary>
public sealed class BattleEffects : Component, IListSource
{
    const float StartTime = 0.8f;

    readonly List<(string Name, EffectGroup Group)> all = [];
    readonly List<CharacterModel> models = [];
    readonly List<SceneObject> begun = [];

    [Authored] public List<EffectGroup> group = [];
    [Authored] public string[] characters = [];
    [Authored] public List<Toggle> portrait = [];
    [Authored] public List<Toggle> element = [];
    [Authored] public Color[] colors = [];
    [Authored] public RecycledList effects = null!;
    [Authored] public FilmStrip strip = null!;

    public IEnumerable<string> Names => all.Select(static effect => effect.Name);

    /// <summary>
    /// Needs one portrait to be on and its model to be loaded; otherwise the index is out of range.
    /// </summary>
    CharacterModel Shown => models[portrait.FindIndex(static toggle => toggle.IsOn)];

    public void ShowFigure()
    {
        for (var i = 0; i < models.Count; i++) models[i].CharacterGameObject.ActiveSelf = portrait[i].IsOn;
        // While characters are still loading, the selected one may be missing from models, so the
        // cameras wait for the full set.
        if (models.Count == characters.Length) strip.StepBack(Shown.CharacterGameObject);
    }

    public async Task Play(string name)
    {
        await MainThread.Until(() => models.Count == characters.Length);
        var shown = all.Find(effect => effect.Name == name).Group;
        // "StateBurn" gives "StateBurnStart", "StateBurn" and "StateBurnEnd". Last relies on this
        // order for its indexes 0, 1 and 2.
        string[] parts = shown.isState ? [name + "Start", name, name + "End"] : [name];
        var templates = await Task.WhenAll(parts.Select(static part => Assets.Load<SceneObject>(part + ".prefab")));
        // The component may have stopped running while the templates were loading.
        if (!IsRunning) return;

        Routines.StopAll(this);
        // Comes after the routines are stopped, so that a state's lasting effect, destroyed as its
        // routine ends, also leaves the list.
        begun.RemoveAll(IsOver);
        // The 2 seconds for a state cover its start of 0.8 seconds and 1.2 seconds of the lasting
        // effect.
        this.StartRoutine(strip.Take(shown.isState ? 2 : 0.5f));
        if (shown.isState) this.StartRoutine(Last(templates, shown));
        else Begin(templates[0], shown.at, shown.follows, shown.isColored);
    }

    int IListSource.GetItemCount() => all.Count;

    void IListSource.SetCell(SceneObject cell, int index)
    {
        var name = all[index].Name;
        cell.GetBelow<Text>()!.Value = name;
        cell.Get<Button>()!.Clicked = () => Play(name).Forget();
    }

    protected override void OnStarted()
    {
        foreach (var name in FindEffects())
        {
            // The first matching group wins, so a group without names has to come last.
            var own = group.Find(one => one.Contains(name))!;
            // Start and end templates of a state get no entry of their own, because Play derives
            // their names from the middle one.
            if (!own.isState || !name.EndsWith("Start", StringComparison.Ordinal) && !name.EndsWith("End", StringComparison.Ordinal)) all.Add((name, own));
        }
        (element[1].IsOn, portrait[0].IsOn) = (true, true);
        effects.Source = this;
        effects.Reload();
        MakeModels().Forget();
    }

    static IEnumerable<string> FindEffects()
        => ContentSources.Things.Where(static thing => Path.GetDirectoryName(thing.Source) == "templates/effects")
            .Select(static thing => Path.GetFileNameWithoutExtension(thing.Source)).Distinct().Order(StringComparer.Ordinal);

    async Task MakeModels()
    {
        await ConfigTools.LoadBattleRouteConfig();
        foreach (var character in characters)
        {
            var factory = new CharacterFactory();
            var asset = (await factory.LoadCharacterCompleteAsset(character))!;
            var model = factory.CreateCharacterModel(asset, character, true)!;
            model.SetBattleAnimator(asset);
            model.Transform.LocalAngles = new Vector3(0, 125, 0);
            models.Add(model);
            // Called after each model, so that a new one is hidden at once unless its portrait is
            // on.
            ShowFigure();
        }
    }

    /// <summary>Plays an effect that lasts until another one is selected.</summary>
    IEnumerator Last(SceneObject?[] templates, EffectGroup shown)
    {
        SceneObject? lasting = null;
        try
        {
            Begin(templates[0], BodyParts.Hip, follows: true);
            yield return Wait.Seconds(StartTime);
            lasting = Begin(templates[1], shown.at, follows: true);
            while (true) yield return null;
        }
        finally
        {
            // Runs when the routine is disposed, as the loop above never ends by itself. If that
            // happens during the first 0.8 seconds, lasting is still null and no end effect plays.
            lasting?.DestroyNow();
            if (lasting is not null && IsRunning) Begin(templates[2], BodyParts.Hip, follows: false);
        }
    }

    SceneObject? Begin(SceneObject? template, BodyParts at, bool follows, bool isColored = false)
    {
        if (template is null) return null;
        var effect = template.Copy();
        Shown.SetEffectTransform(at, effect.Transform, follows);
        if (isColored)
            foreach (var system in effect.GetAllBelow<ParticleSystem>()) system.StartColor = colors[element.FindIndex(static toggle => toggle.IsOn)];
        begun.Add(effect);
        return effect;
    }

    static bool IsOver(SceneObject effect)
    {
        // Also does the cleanup: an effect with no playing particle system is destroyed here
        // before it is reported as over.
        if (!effect.Exists()) return true;
        if (effect.GetAllBelow<ParticleSystem>().Any(static system => system.IsPlaying)) return false;
        effect.Destroy();
        return true;
    }
}
