using System.Reflection;

namespace Kelto;

/// <summary>Timeline track that applies filters, such as blur, to the image of the camera.</summary>
public sealed class CameraEffectTrack : TimelineTrack;

/// <summary>Part of a timeline in which a filter, such as blur, is applied to the image of the camera.</summary>
public sealed class CameraEffectClip : TemplateClip<CameraEffectBehaviour>;

/// <summary>
/// Applies a filter, such as blur, to the image of the camera and changes the filter's settings. Each <c>…FieldName</c> list contains the names of settings,
/// and the lists after it contain their values in the same order.
/// </summary>
public sealed class CameraEffectBehaviour : TimelineBehaviour
{
    /// <summary>Class name of the filter.</summary>
    [Authored] public string cameraType = "None";
    [Authored(Optional = true)] public List<string> boolFieldName = [];
    [Authored(Optional = true)] public List<bool> boolValue = [];
    [Authored(Optional = true)] public List<string> floatFieldName = [];
    [Authored(Optional = true)] public List<float> floatStartValue = [], floatEndValue = [];
    [Authored(Optional = true)] public List<string> colorFieldName = [];
    [Authored(Optional = true)] public List<Color> colorStartValue = [], colorEndValue = [];
    [Authored(Optional = true)] public List<string> textureFieldName = [];
    [Authored(Optional = true)] public List<Texture> textureField = [];

    BaseFilterEffect? component;

    protected override void OnStarted()
    {
        var type = typeof(BaseFilterEffect).Assembly.GetTypes().FirstOrDefault(type => type.IsSubclassOf(typeof(BaseFilterEffect)) && type.Name == cameraType);
        if (Owner.Child("EngineCamera/TopCamera") is not { } topCamera || type is null) return;
        component = topCamera.Components.OfType<BaseFilterEffect>().FirstOrDefault(type.IsInstanceOfType) ?? (BaseFilterEffect)topCamera.Add(type);
        component.Enabled = false;
    }

    protected override void OnPlay() => component.OrNull()?.Enabled = true;

    protected override void OnFrame(float time, float length)
    {
        var progress = time / length;
        for (var i = 0; i < boolFieldName.Count; i++) Set(boolFieldName[i], boolValue[i]);
        for (var i = 0; i < colorFieldName.Count; i++) Set(colorFieldName[i], Color.Mix(colorStartValue[i], colorEndValue[i], progress));
        for (var i = 0; i < textureFieldName.Count; i++) Set(textureFieldName[i], textureField[i]);
        for (var i = 0; i < floatFieldName.Count; i++) Set(floatFieldName[i], float.Lerp(floatStartValue[i], floatEndValue[i], progress));
    }

    protected override void OnPause() => component.OrNull()?.Enabled = false;

    protected override void OnStopped() => component.OrNull()?.Destroy();

    void Set(string name, object value)
    {
        if (!component.Exists() || component.GetType().GetField(name, BindingFlags.Public | BindingFlags.Instance) is not { } field) return;
        field.SetValue(component, field.FieldType == typeof(int) ? (int)MathF.Round((float)value, MidpointRounding.AwayFromZero) : value);
    }
}
