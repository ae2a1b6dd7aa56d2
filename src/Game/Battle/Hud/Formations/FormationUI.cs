namespace Kelto.BattleScene;

/// <summary>Shows the formation that the landing position makes or could make, and announces a completed formation.</summary>
public sealed class FormationUI : BattlePanel
{
    /// <summary>Width of the lines if the formation needs another landing position, as a factor.</summary>
    const float Hint = 0.55f;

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

    /// <summary>Shows a possible formation on the ground, with its name at the landing position.</summary>
    /// <param name="isMade">False if the formation needs another landing position.</param>
    public void Preview(Formation formation, Character maker, bool isMade)
    {
        var place = formation.Positions[Array.IndexOf(formation.Members, maker)] + Vector3.UnitY * (isMade ? maker.ColliderHeight : 0);
        plate.Show(formation.Type, static row => row.prediction);
        var scale = SizeAt(place);
        plate.Rect.LocalScale = new Vector3(scale);
        // Keep the whole name plate in the picture, below the instructions and buttons.
        var half = plate.Rect.Size * (scale / 2);
        var offset = (new Vector2(0.5f) - plate.Rect.Pivot) * 2 * half;
        var middle = KeepInside(PlaceOf(place) + offset, half);
        middle.Y = MathF.Min(middle.Y, Core.GetUI<FunctionUI>()!.Ceiling(middle.X, half.X) - half.Y);
        plate.Rect.AnchoredPosition = middle - offset;
        mark.OrNull()?.Join(formation, isMade ? 1 : Hint);
    }

    public void HidePreview()
    {
        plate.Object.ActiveSelf = false;
        mark.OrNull()?.Object.ActiveSelf = false;
    }

    /// <param name="seconds">Seconds for which the announcement is shown.</param>
    public void Announce(Formation formation, float seconds)
    {
        UserNetwork.GetInstance()?.TutorialNetwork.TutorialQuest(TutorialQuestEnum.BattleForm).Forget();
        cutIn.Play(formation, seconds).Forget();
    }
}
