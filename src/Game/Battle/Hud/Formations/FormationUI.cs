namespace Kelto.BattleScene;

/// <summary>
/// While the player selects a landing position, shows which formation the unit would complete there, or could complete at another landing position. Also
/// announces a completed formation.
/// </summary>
public sealed class FormationUI : BattlePanel
{
    /// <summary>
    /// Width of the lines that hint at a possible formation. They connect its members while the player selects a landing position that does not complete the
    /// formation. The number is a fraction (0 to 1) of the width for a completed formation.
    /// </summary>
    const float HintLineWidth = 0.55f;

    FormationPlate plate = null!;
    FormationCutIn cutIn = null!;
    FormationMark? mark;

    public override async Task Initialize(SceneObject uiCanvas)
    {
        await base.Initialize(uiCanvas);
        (plate, cutIn) = (rootUI!.Child("Prediction")!.Get<FormationPlate>()!, rootUI.Child("CutIn")!.Get<FormationCutIn>()!);
        mark = (await AddressableTools.LoadAssetAsync<SceneObject>("FormationMark.prefab"))?.Copy().Get<FormationMark>();
    }

    public override void Release() => mark.OrNull()?.Object.Destroy();

    /// <summary>Connects the members of a possible formation with lines on the ground, and shows the formation's name.</summary>
    /// <param name="actor">The unit whose landing position the player selects.</param>
    /// <param name="isMade">True if the selected landing position completes the formation. False if the unit would have to land somewhere else.</param>
    public void Preview(Formation formation, Character actor, bool isMade)
    {
        var position = formation.Positions[Array.IndexOf(formation.Members, actor)] + Vector3.UnitY * (isMade ? actor.ColliderHeight : 0);
        plate.Show(formation.Type, static row => row.prediction);
        var scale = GetScale(position);
        plate.Rect.LocalScale = new Vector3(scale);
        // Move the panel with the formation's name so that it is completely on the screen, below the instructions and buttons.
        var half = plate.Rect.Size * (scale / 2);
        var offset = (new Vector2(0.5f) - plate.Rect.Pivot) * 2 * half;
        var middle = KeepInside(ToCanvas(position) + offset, half);
        middle.Y = MathF.Min(middle.Y, Core.GetUI<FunctionUI>()!.GetTopLimit(middle.X, half.X) - half.Y);
        plate.Rect.AnchoredPosition = middle - offset;
        mark.OrNull()?.Connect(formation, isMade ? 1 : HintLineWidth);
    }

    public void HidePreview()
    {
        plate.Object.ActiveSelf = false;
        mark.OrNull()?.Object.ActiveSelf = false;
    }

    /// <summary>Announces a completed formation with the portraits of its members and its name.</summary>
    /// <param name="seconds">Time for which the announcement is visible, in seconds.</param>
    public void Announce(Formation formation, float seconds)
    {
        UserNetwork.GetInstance()?.TutorialNetwork.TutorialQuest(TutorialQuestEnum.BattleForm).Forget();
        cutIn.Play(formation, seconds).Forget();
    }
}
