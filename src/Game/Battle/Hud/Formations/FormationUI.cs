namespace Kelto.BattleScene;

/// <summary>Shows which formation a landing would make, and calls it out when somebody has made one.</summary>
public sealed class FormationUI : BattlePanel
{
    FormationPlate plate = null!;
    FormationCutIn cutIn = null!;
    FormationMark? mark;

    public override async Task Initialize(SceneObject uiCanvas)
    {
        await base.Initialize(uiCanvas);
        (plate, cutIn) = (rootUI!.Child("Prediction")!.Get<FormationPlate>()!, rootUI.Child("CutIn")!.Get<FormationCutIn>()!);
        mark = (await AddressableTools.LoadAssetAsync<SceneObject>("FormationMark.prefab", ReleaseMode.Default))?.Copy().Get<FormationMark>();
    }

    /// <summary>Joins on the ground those who would stand together, and names it over the head of the one who would make it.</summary>
    public void Preview(Formation formation, Vector3 head)
    {
        plate.Show(formation.Type, static row => row.prediction);
        plate.Rect.AnchoredPosition = PlaceOf(head);
        plate.Rect.LocalScale = new Vector3(SizeAt(head));
        mark.OrNull()?.Join(formation);
    }

    public void HidePreview()
    {
        plate.Object.ActiveSelf = false;
        mark.OrNull()?.Object.ActiveSelf = false;
    }

    /// <param name="seconds">How long it stays.</param>
    public void Announce(Formation formation, float seconds)
    {
        UserNetwork.GetInstance()?.TutorialNetwork.TutorialQuest(TutorialQuestEnum.BattleForm).Forget();
        cutIn.Play(formation, seconds).Forget();
    }
}
