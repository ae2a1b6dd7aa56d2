namespace Kelto.DormScene;

/// <summary>Cuts a hole into a wall for a window or a door. The wall is not rendered where this object's mesh covers it.</summary>
public sealed class BooleanSubstractor : Component
{
    static readonly HashSet<Renderer> substractors = [];

    Renderer? m_Renderer;

    static BooleanSubstractor() => Loop.Restarted += substractors.Clear;

    public static HashSet<Renderer> GetAll() => substractors;

    protected override void OnEnabled()
    {
        m_Renderer = Object.Child("Root")?.Get<Renderer>() ?? Get<MeshRenderer>();
        if (m_Renderer is null) return;
        substractors.Add(m_Renderer);
        // Move the mesh slightly in front of the wall. The part of the wall behind the mesh is then not rendered.
        m_Renderer.Transform.LocalPosition = new Vector3(0, 0, 0.03f);
        (m_Renderer.CastsShadows, m_Renderer.ReceivesShadows) = (false, false);
    }

    protected override void OnDisabled()
    {
        if (m_Renderer is not null) substractors.Remove(m_Renderer);
        m_Renderer = null;
    }
}
