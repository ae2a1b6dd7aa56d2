using Kelto.MainScene;

namespace Kelto.SpaScene;

/// <summary>UI of a massage: the markers on the body, their explanations and the unit's comments.</summary>
public sealed class MassageUI : Component
{
    const float HighestNote = 5;

    [Authored] public Text title = null!;
    [Authored] public Button backButton = null!;

    /// <summary>Template of the markers.</summary>
    [Authored] public AchePoint APPrefab = null!;

    /// <summary>Explanation for each <see cref="AcheType"/>.</summary>
    [Authored] public SceneObject[] meanings = [];

    [Authored] public VoiceBubble bubble = null!;

    Rows<AchePoint>? points;
    int completedPoints;

    /// <summary>Markers on the aching points of the massaged unit, in the same order as <see cref="Chart.apRefList"/>.</summary>
    public IEnumerable<AchePoint> apList => Enumerable.Range(0, points?.Count ?? 0).Select(index => points![index]);

    /// <summary>Shows the markers on a model.</summary>
    /// <param name="onPointCompleted">Runs when the massage of a point is complete.</param>
    public void Set(Chart chart, Transform model, Action<AchePoint> onPointCompleted)
    {
        points ??= new(APPrefab);
        points.Clear();
        completedPoints = 0;
        title.Value = chart.title;
        foreach (var definition in chart.apRefList)
        {
            var point = points.Add();
            point.Init(definition, model, () =>
            {
                // Play a higher note for each further completed point.
                AudioController.Instance?.PlaySE($"star_{MathF.Min(++completedPoints, HighestNote)}").Forget();
                onPointCompleted(point);
            });
        }
        foreach (var (type, meaning) in meanings.Index()) meaning.ActiveSelf = chart.apRefList.Exists(definition => definition.acheType == (AcheType)type);
    }

    public void Clear()
    {
        points?.Clear();
        bubble.HideImmediately();
    }
}
