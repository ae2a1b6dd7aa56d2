using System.Collections;

namespace Kelto.Editors;

/// <summary>Lists all animations of a character model. A tap on one plays it and takes a series of pictures of it.</summary>
public sealed class Movements : Component, IListSource
{
    readonly List<(CharacterModel Model, AnimatorController OwnAnimator, Toggle Portrait)> figures = [];
    AnimatorState[] states = [];

    /// <summary>Regular expressions for the names of the characters' data assets, as for a <see cref="Lineup"/>.</summary>
    [Authored] public string[] characters = [];

    /// <summary>Template for the portraits with which a character is selected.</summary>
    [Authored] public Toggle portrait = null!;

    [Authored] public Dropdown animator = null!;
    [Authored] public RecycledList movements = null!;
    [Authored] public FilmStrip strip = null!;

    public IEnumerable<string> Names => states.Select(static state => state.Name);

    public void ShowFigure()
    {
        if (figures.FindIndex(static figure => figure.Portrait.IsOn) is >= 0 and var shown) Show(shown).Forget();
    }

    public void Play(string movement)
    {
        Routines.StopAll(this);
        this.StartRoutine(Film(movement));
    }

    int IListSource.GetItemCount() => states.Length;

    void IListSource.SetCell(SceneObject cell, int index)
    {
        var name = states[index].Name;
        cell.GetBelow<Text>()!.Value = name;
        cell.Get<Button>()!.Clicked = () => Play(name);
    }

    protected override void OnStarted()
    {
        movements.Source = this;
        MakeFigures().Forget();
    }

    async Task MakeFigures()
    {
        await ConfigTools.LoadBattleRouteConfig();
        var factory = new CharacterFactory();
        foreach (var key in Lineup.FindCharacters(characters))
        {
            var asset = (await factory.LoadCharacterCompleteAsset(key))!;
            var model = factory.CreateCharacterModel(asset, key, true)!;
            model.Transform.LocalAngles = new Vector3(0, 125, 0);
            model.CharacterGameObject.ActiveSelf = false;
            var button = portrait.Object.Copy(portrait.Transform.Parent!.Object).Get<Toggle>()!;
            button.Object.Name = Path.GetFileNameWithoutExtension(Assets.GetKey(asset.baseAssetMenu!.basePrefab)!);
            button.Object.Child("Face/Icon")!.Get<Image>()!.Sprite = await Assets.Load<Sprite>($"{button.Object.Name}_icon");
            button.Object.ActiveSelf = true;
            button.Changed = _ => ShowFigure();
            figures.Add((model, asset.baseAssetMenu.battleAnimator!, button));
        }
        figures[0].Portrait.IsOn = true;
    }

    /// <summary>Shows a character model with the selected animator controller. The first controller in the list is the model's own one.</summary>
    async Task Show(int shown)
    {
        for (var i = 0; i < figures.Count; i++) figures[i].Model.CharacterGameObject.ActiveSelf = i == shown;
        var chosen = animator.Value == 0 ? figures[shown].OwnAnimator : await Assets.Load<AnimatorController>(animator.Choice + ".controller");
        if (!IsRunning || chosen is null) return;

        var moved = figures[shown].Model.Animator!;
        moved.Controller = chosen;
        strip.StepBack(moved.Object);
        states = chosen.Layers[0].States;
        movements.Reload();
    }

    IEnumerator Film(string movement)
    {
        var moved = figures.Find(static figure => figure.Portrait.IsOn).Model.Animator!;
        moved.SetTrigger(movement);
        yield return null;
        yield return strip.Take(moved.State().Length);
    }
}
