namespace Kelto.DormScene;

/// <summary>Cuts a hole for a window or a door: what its shape covers of the wall is not drawn.</summary>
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
        // Just before the wall.
        m_Renderer.Transform.LocalPosition = new Vector3(0, 0, 0.03f);
        (m_Renderer.CastsShadows, m_Renderer.ReceivesShadows) = (false, false);
    }

    protected override void OnDisabled()
    {
        if (m_Renderer is not null) substractors.Remove(m_Renderer);
        m_Renderer = null;
    }
}
