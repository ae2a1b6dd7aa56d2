/*
 * Fills the button of one stage on a map's road or list. StageMapCell sets the preset ID first,
 * since the preset row is looked up by it, and then calls SetStageData, which stores the state and
 * the player's data before deriving the rest from them. Stories and battles share the button and
 * differ in plate, portrait, text and marks.
 */
using Kelto.Networking;

namespace Kelto.MainScene;

/// <summary>A stage on a map's road, with its achievements and limits.</summary>
public sealed class StageInfo : InfoBase<Stage>
{
    const float ClosedAlpha = 0.4f;

    [Authored] public Image[] m_achievementFlowers = null!;
    [Authored] public SceneObject m_CompleteIconSprite = null!, m_NewStageIconAnimObj = null!, m_achievementShining = null!;
    [Authored] public SceneObject passTimeGO = null!;

    /// <summary>Light that highlights a new stage.</summary>
    [Authored] public SceneObject light = null!;
    [Authored] public Text passCountText = null!, dipPowertext = null!;

    /// <summary>Icon of a story stage. It replaces the enemy's portrait.</summary>
    [Authored] public SceneObject storySign = null!;

    /// <summary>Landmark beside the road, and a figure that marks the player's position.</summary>
    [Authored] public Image landmark = null!;
    [Authored] public SceneObject playerFigure = null!;

    [Authored] public Group texts = null!;
    [Authored] public Sprite generalPlate = null!, storyPlate = null!, bossPlate = null!, litFlower = null!, unlitFlower = null!;

    readonly LatestLoad landmarkPicture = new();

    StagePreset Row => StagePreset.Instance.Find(ID)!;

    bool IsStory => Row.type == StageType.Story;

    /// <summary>
    /// Collects the enemy IDs from the waves of the stage's battlefields; a single boss in one wave
    /// is enough. The search runs again on each read.
    /// </summary>
    bool IsBoss
    {
        get
        {
            var enemyIDs = BattlefieldPreset.Instance.FindAll(Row.BattlefieldID).SelectMany(static wave => wave.enemyPresetID);
            return EnemyPreset.Instance.FindAll(enemyIDs).Any(static enemy => enemy.Rank == EnemyLevelType.Boss);
        }
    }

    public StageState CurrentState { get; private set; } = StageState.Unopened_Locked;

    public bool IsClear => Data?.State == true;

    public override void SetName(int id) => m_name.Value = Row.name;

    /// <summary>Shows the landmark of a stage, or hides the picture if the stage has none.</summary>
    public static void ShowLandmark(StagePreset row, Image picture, LatestLoad latest)
    {
        // An empty name means no landmark, so the picture is hidden and no load starts.
        picture.Object.ActiveSelf = row.landmark != "";
        if (row.landmark != "")
            latest.Run(AddressableTools.LoadAssetSpriteAsync("landmark_" + row.landmark), sprite => picture.Sprite = sprite).Forget();
    }

    public void SetStageData(StageState state, Stage stage)
    {
        (CurrentState, Data) = (state, stage);
        // Only used-up passes dim the texts and block taps.
        var isOver = state == StageState.Unopened_PassTime;
        m_btn.Interactable = !isOver;
        texts.Alpha = isOver ? ClosedAlpha : 1;
        // The story check comes first, so the enemy search is skipped for stories.
        m_image!.Sprite = IsStory ? storyPlate : IsBoss ? bossPlate : generalPlate;

        storySign.ActiveSelf = IsStory;
        face.Object.ActiveSelf = !IsStory;
        if (!IsStory) ShowFace(Row.iconPath.Replace("_bust", "_icon"));
        dipPowertext.Value = IsStory ? "聽一段故事" : $"推薦戰力：{Row.DipPower}";

        // StageRules treats a limit below 1 as unlimited, so there is no count to show.
        passTimeGO.ActiveSelf = Row.passTimeLimited > 0 && !IsStory;
        var limit = Row.passTimeLimited + StageRules.GetExtraPassCount(Row);
        // Shows passes left out of the total: limit 3, 1 extra and 2 passed give "2/4". With 5
        // passed, the lower bound keeps it at "0/4".
        passCountText.Value = $"{Math.Max(0, limit - stage.PassTimes)}/{limit}";
        SetAchievements(stage.Achievements);
        ShowLandmark(Row, landmark, landmarkPicture);
    }

    /// <summary>
    /// StageMapCell opens the stage through this callback, so a tap does nothing unless it is
    /// invoked.
    /// </summary>
    public override void OnSelected(Action? completed) => completed?.Invoke();

    public override void OnDefault(Action? completed) => completed?.Invoke();

    void SetAchievements(bool[] achievements)
    {
        // All is true for an empty array, hence the length check.
        var hasAll = !IsStory && achievements.Length > 0 && achievements.All(static isReached => isReached);
        for (var i = 0; i < m_achievementFlowers.Length; i++)
        {
            m_achievementFlowers[i].Object.ActiveSelf = !IsStory;
            // Flowers beyond the end of the array stay unlit.
            m_achievementFlowers[i].Sprite = achievements.ElementAtOrDefault(i) ? litFlower : unlitFlower;
        }
        m_achievementShining.ActiveSelf = hasAll;
        m_CompleteIconSprite.ActiveSelf = IsStory ? IsClear : hasAll;
        // A battle counts as new while it is open and has no achievement; one reached, as in
        // [false, true, false], removes the mark.
        m_NewStageIconAnimObj.ActiveSelf = IsStory ? !IsClear : !achievements.Contains(true) && CurrentState == StageState.Opened;
        light.ActiveSelf = m_NewStageIconAnimObj.ActiveSelf;
    }
}
