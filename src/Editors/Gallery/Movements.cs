using System.Collections;

namespace Kelto.Editors;

/// <summary>Lists all animations of a character model. A tap on one plays it and takes a series of pictures of it.</summary>
public sealed class Movements : Component, IListSource
{
    AnimatorState[] states = [];

    [Authored] public List<Model> figure = [];
    [Authored] public List<Toggle> portrait = [];
    [Authored] public Dropdown animator = null!;
    [Authored] public RecycledList movements = null!;
    [Authored] public FilmStrip strip = null!;

    public void ShowFigure()
    {
        if (portrait.FindIndex(toggle => toggle.IsOn) is >= 0 and var shown) Show(shown).Forget();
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
        portrait[0].IsOn = true;
    }

    /// <summary>Shows a character model with the selected animator controller. The first controller in the list is the model's own one.</summary>
    async Task Show(int shown)
    {
        for (var i = 0; i < figure.Count; i++) figure[i].Object.ActiveSelf = i == shown;
        var chosen = animator.Value == 0 ? figure[shown].Controller : await Assets.Load<AnimatorController>(animator.Choice + ".controller");
        if (!IsRunning || chosen is null) return;

        var moved = figure[shown].Object.GetBelow<Animator>()!;
        moved.Controller = chosen;
        strip.StepBack(moved.Object);
        states = chosen.Layers[0].States;
        movements.Reload();
    }

    IEnumerator Film(string movement)
    {
        var moved = figure.Find(model => model.Object.ActiveSelf)!.Object.GetBelow<Animator>()!;
        moved.SetTrigger(movement);
        yield return null;
        yield return strip.Take(moved.State().Length);
    }
}
