/*
 * ShowFigure finds the chosen portrait, and Show activates its figure, gives it an animator
 * controller and sets the cameras back to suit its height. Show then keeps the states of the
 * controller's first layer, which the list reads through IListSource to make a button for each.
 * Tapping one runs Play, which triggers the movement and lets the strip take its moments.
 */
using System.Collections;

namespace Kelto.Editors;

/// <summary>Shows all that a figure can do, each movement when it is tapped, and keeps moments of it side by side.</summary>
public sealed class Movements : Component, IListSource
{
    // What the cameras are placed for.
    const float UsualHeight = 2;

    AnimatorState[] states = [];
    float distance = 1;

    [Authored] public List<Model> figure = [];
    [Authored] public List<Toggle> portrait = [];
    [Authored] public Dropdown animator = null!;
    [Authored] public RecycledList movements = null!;
    [Authored] public FilmStrip strip = null!;

    public void ShowFigure()
    {
        // With no portrait on, the index is -1 and the present figure stays.
        if (portrait.FindIndex(toggle => toggle.IsOn) is >= 0 and var shown) Show(shown).Forget();
    }

    public void Play(string movement)
    {
        // An earlier film must end first, or both would draw into the same strip.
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

    /// <summary>The first choice among the animators is the figure's own.</summary>
    async Task Show(int shown)
    {
        for (var i = 0; i < figure.Count; i++) figure[i].Object.ActiveSelf = i == shown;
        var chosen = animator.Value == 0 ? figure[shown].Controller : await Assets.Load<AnimatorController>(animator.Choice + ".controller");
        // The component may have stopped while the controller was loading.
        if (!IsRunning || chosen is null) return;

        var moved = figure[shown].Object.GetBelow<Animator>()!;
        moved.Controller = chosen;
        // A top edge at 3 gives 1.5; figures lower than the usual height keep 1.
        StepBack(MathF.Max(1, moved.Object.GetAllBelow<Renderer>().Max(renderer => renderer.Bounds.Max.Y) / UsualHeight));
        states = chosen.Layers[0].States;
        movements.Reload();
    }

    /// <summary>Until all of the figure is seen.</summary>
    void StepBack(float wanted)
    {
        // Dividing by the last factor undoes it: going from 1.5 to 1 restores the first position.
        foreach (var camera in (Camera[])[Camera.Main!, strip.film]) camera.Transform.Position *= wanted / distance;
        distance = wanted;
    }

    IEnumerator Film(string movement)
    {
        var moved = figure.Find(model => model.Object.ActiveSelf)!.Object.GetBelow<Animator>()!;
        moved.SetTrigger(movement);
        // Gives the animator a frame to act on the trigger before the state's length is read.
        yield return null;
        yield return strip.Take(moved.State().Length);
    }
}
