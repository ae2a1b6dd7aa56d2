namespace Kelto.UltimateSkill;

/// <summary>All that timelines have put on figures, so that it ends with them.</summary>
public static class Effects
{
    static readonly List<SceneObject> effects = [];

    static Effects() => Loop.Restarted += effects.Clear;

    public static void Add(SceneObject effect) => effects.Add(effect);

    public static void Destroy()
    {
        foreach (var effect in effects) effect.OrNull()?.Destroy();
        effects.Clear();
    }
}
