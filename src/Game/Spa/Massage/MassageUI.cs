using Kelto.MainScene;

namespace Kelto.SpaScene;

/// <summary>What lies over the picture meanwhile: the marks on her, what they mean, and what she says.</summary>
public sealed class MassageUI : Component
{
    const float TuneStep = 5;

    [Authored] public Text title = null!;
    [Authored] public Button backButton = null!;

    /// <summary>Stands where the marks go.</summary>
    [Authored] public AchePoint APPrefab = null!;

    /// <summary>What to do with each <see cref="AcheType"/>.</summary>
    [Authored] public SceneObject[] meanings = [];

    [Authored] public VoiceBubble bubble = null!;

    Rows<AchePoint>? points;
    int loosened;

    /// <summary>The marks that are still there, in the order of the chart.</summary>
    public IEnumerable<AchePoint> apList => Enumerable.Range(0, points?.Count ?? 0).Select(index => points![index]);

    /// <summary>Lays the marks on somebody.</summary>
    public void Set(Chart chart, Transform model, Action<AchePoint> eased)
    {
        points ??= new(APPrefab);
        points.Clear();
        loosened = 0;
        title.Value = chart.title;
        foreach (var place in chart.apRefList)
        {
            var point = points.Add();
            point.Init(place, model, () =>
            {
                // Each rings a little higher than the one before.
                AudioController.Instance?.PlaySE($"star_{MathF.Min(++loosened, TuneStep)}").Forget();
                eased(point);
            });
        }
        foreach (var (type, meaning) in meanings.Index()) meaning.ActiveSelf = chart.apRefList.Exists(place => place.acheType == (AcheType)type);
    }

    public void Clear()
    {
        points?.Clear();
        bubble.Hush();
    }
}
