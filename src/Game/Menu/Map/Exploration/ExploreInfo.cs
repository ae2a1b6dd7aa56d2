using System.Collections;
using Kelto.Networking;

namespace Kelto.MainScene;

/// <summary>A point on an exploration map, with its floor stone, its event and a sign that shows the distance.</summary>
public sealed class ExploreInfo : Component
{
    const int MaxSignNumber = 5;
    const float FloorSeconds = 1.5f, BattleSeconds = 0.5f, TreasureSeconds = 3;

    [Authored] public Animator? floorAnimator;
    [Authored] public SceneObject finishedFloor = null!, avalibleFloor = null!, unavailableFloor = null!;
    [Authored] public Button button = null!;
    [Authored] public SceneObject lightSprite = null!, flag = null!, plotIcon = null!, roadSignGO = null!;

    /// <summary>Signs with the numbers from 1 to <see cref="MaxSignNumber"/>. Only one of them is visible at a time.</summary>
    [Authored] public List<SceneObject> roadSignNums = [];

    public ExploreEvent exploreEvent;

    /// <summary>Model of the character or object on the point; null if there is none.</summary>
    public SceneObject? Indicator { get; private set; }

    /// <summary>ID of the point. The point with ID 0 is the start and has a flag.</summary>
    public int ExplorePresetID
    {
        get;
        set
        {
            if (value == 0) flag.ActiveSelf = true;
            field = value;
        }
    }

    public bool IsVisible
    {
        get;
        set
        {
            Object.ActiveSelf = value;
            Indicator.OrNull()?.ActiveSelf = value;
            if (!value)
            {
                SetButtonInteractable(false);
                ShowFloor(isFinished: false);
            }
            field = value;
        }
    }

    public bool IsAvailable
    {
        get;
        set
        {
            SetButtonInteractable(value);
            if (value) ShowFloor(isFinished: false);
            field = value;
        }
    }

    public bool IsFinished
    {
        get;
        set
        {
            ShowFloor(value);
            if (value) SetButtonInteractable(false);
            field = value;
        }
    }

    public void SetButtonInteractable(bool value) => button.Interactable = value;

    public void SetButtonOnClick(Action? action) => button.Clicked = action;

    public void SetLightActive(bool value) => lightSprite.ActiveSelf = value;

    /// <summary>Shows or hides the story icon. The icon replaces the model on the point.</summary>
    public void SetPlotIconActive(bool value)
    {
        if (value) Indicator.OrNull()?.ActiveSelf = false;
        plotIcon.ActiveSelf = value;
    }

    public void SetRoadSignNumber(int number)
    {
        foreach (var (i, sign) in roadSignNums.Index()) sign.ActiveSelf = i + 1 == Math.Clamp(number, 1, MaxSignNumber);
    }

    /// <summary>Selects the event of the point. A battle has priority over a treasure.</summary>
    public void CheckEvent(Explore explore)
        => exploreEvent = explore.HasEvent(ExploreEvent.Battle) ? ExploreEvent.Battle : explore.HasEvent(ExploreEvent.Treasure) ? ExploreEvent.Treasure : ExploreEvent.Nothing;

    public void PlayFloorAnim(Action? action) => this.StartRoutine(StepOnFloor(action));

    /// <summary>Plays the animation of a battle or a treasure, then runs the action. If the point has neither, the action does not run.</summary>
    public void PlayIndicatorAnim(Action? action)
    {
        if (exploreEvent is ExploreEvent.Battle or ExploreEvent.Treasure) this.StartRoutine(PlayIndicator(action));
    }

    public void PlayRoadSignAnim(float delay, Action? action) => this.StartRoutine(RaiseRoadSign(delay, action));

    /// <summary>Loads an object and places it on the point. It replaces the previous model.</summary>
    public async Task Add3DObjectToExplorePoint(string assetKey, Vector3 angles, SceneObject parent, float outlineWidth, string objectName)
    {
        if (await AddressableTools.LoadAssetAsync<SceneObject>(assetKey) is { } template)
            await Place(template.Copy(), angles, parent, outlineWidth, objectName);
    }

    /// <summary>Loads a character with its battle animations and places it on the point. It replaces the previous model.</summary>
    public async Task AddCharacterToExplorePoint(string characterName, Vector3 angles, SceneObject parent, float outlineWidth, string objectName)
    {
        var factory = new CharacterFactory();
        if (await factory.LoadCharacterCompleteAsset(characterName) is not { } asset || factory.CreateCharacterModel(asset, "NoName", isAnimatorOn: true) is not { } model)
            return;
        model.SetBattleAnimator(asset);
        await Place(model.CharacterGameObject, angles, parent, outlineWidth, objectName);
    }

    public void DeleteIndicator()
    {
        Indicator.OrNull()?.DestroyNow();
        Indicator = null;
        plotIcon.ActiveSelf = false;
    }

    async Task Place(SceneObject model, Vector3 angles, SceneObject parent, float outlineWidth, string objectName)
    {
        var holder = await Tools.Create3DObjectToUGUI(parent, model, angles, Vector2.Zero);
        Indicator.OrNull()?.DestroyNow();
        Indicator = holder;
        holder.Name = objectName;
        holder.Transform.Position = Transform.Position with { Z = holder.Transform.Position.Z };
        foreach (var shape in holder.GetAllBelow<SkinnedMeshRenderer>(withInactive: true)) shape.Material?.Set("_LineWidth", outlineWidth);
    }

    IEnumerator StepOnFloor(Action? action)
    {
        if (floorAnimator is not null)
        {
            floorAnimator.Play("UI_00055");
            yield return Wait.Seconds(FloorSeconds);
        }
        action?.Invoke();
    }

    IEnumerator PlayIndicator(Action? action)
    {
        if (exploreEvent == ExploreEvent.Battle) yield return Wait.Seconds(BattleSeconds);
        else if (Indicator.OrNull()?.Child(EffectTools.ModelInCanvas)?.Get<Animator>() is { } chest)
        {
            chest.Play("Open");
            yield return Wait.Seconds(TreasureSeconds);
        }
        action?.Invoke();
    }

    IEnumerator RaiseRoadSign(float delay, Action? action)
    {
        yield return Wait.Seconds(delay);
        roadSignGO.ActiveSelf = true;
        action?.Invoke();
    }

    void ShowFloor(bool isFinished)
    {
        (finishedFloor.ActiveSelf, avalibleFloor.ActiveSelf) = (isFinished, !isFinished);
        unavailableFloor.ActiveSelf = false;
    }
}
