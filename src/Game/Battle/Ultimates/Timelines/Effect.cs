namespace Kelto.UltimateSkill;

/// <summary>Creates the visual effects of timelines.</summary>
public static class Effect
{
    static readonly List<SceneObject> all = [];

    static Effect() => Loop.Restarted += all.Clear;

    /// <summary>
    /// Creates a copy of a visual effect at a unit. The copy follows the unit or stays where it started. Returns null if <paramref name="parent"/> is null.
    /// </summary>
    /// <param name="parent">The unit, or the part of the unit at which the effect starts.</param>
    /// <param name="environment">Parent of an effect that does not follow the unit.</param>
    /// <param name="isControlRandomSeed">True to play the particles in the same way each time, with <paramref name="randomSeed"/>.</param>
    public static SceneObject? Create(SceneObject effect, SceneObject? parent, SceneObject environment, int layer, Vector3 offsetPosition, bool isStay,
        int randomSeed, bool isControlRandomSeed, bool effectActive)
    {
        if (!parent.Exists()) return null;
        var copy = effect.Copy(isStay ? environment : parent);
        if (isStay) copy.Transform.Position = parent.Transform.Position + offsetPosition;
        else copy.Transform.LocalPosition = offsetPosition;
        all.Add(copy);
        // Deactivate the effect until its seed is set, because particles read their seed when they start.
        copy.ActiveSelf = false;
        copy.SetLayer(layer);
        if (isControlRandomSeed)
            foreach (var system in copy.GetAllBelow<ParticleSystem>(withInactive: true)) system.Seed ??= randomSeed;
        copy.ActiveSelf = effectActive;
        return copy;
    }

    /// <summary>Removes all effects when their timeline ends.</summary>
    public static void Destroy()
    {
        foreach (var effect in all) effect.OrNull()?.Destroy();
        all.Clear();
    }
}
