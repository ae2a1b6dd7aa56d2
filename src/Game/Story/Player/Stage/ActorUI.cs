using Kelto.AssetMenu;

namespace Kelto;

/// <summary>The people on the stage of a story, on the places A to E.</summary>
public sealed class ActorUI : Component
{
    [Authored] public ActorPositionProperty[] m_positionProperties = [];

    public void Initialize()
    {
        foreach (var position in m_positionProperties) position.Initialize();
    }

    /// <summary>Lets everybody who stays keep her body when the next line wants her elsewhere. Who leaves makes room for who comes.</summary>
    /// <param name="wanted">Who stands on each place next.</param>
    public void Rearrange(string[] wanted)
    {
        foreach (var (i, name) in wanted.Index())
            if (name != "" && !IsOn(i)) Trade(i, Array.FindIndex(m_positionProperties, position => position.IsTaken && position.Has(name)));
        foreach (var (i, name) in wanted.Index())
            if (name != "" && !IsOn(i) && m_positionProperties[i].IsTaken)
                Trade(i, Enumerable.Range(0, wanted.Length).FirstOrDefault(place => wanted[place] == "" && !m_positionProperties[place].Object.ActiveSelf, -1));

        bool IsOn(int place) => m_positionProperties[place].IsTaken && m_positionProperties[place].Has(wanted[place]);
    }

    /// <summary>Puts somebody on a place, as a living picture where there is one.</summary>
    public async Task SetupCG(string i_cgName, FullBodyCGAssetMenu i_nowCGAssetMenu, int i_cgPositionIndex)
    {
        var position = m_positionProperties[i_cgPositionIndex];
        var template = i_nowCGAssetMenu.type == CharacterCGType.Spine ? await SpineTools.GetSpinePrefab(i_nowCGAssetMenu.name) : null;
        // The story may have ended while her picture was on its way.
        if (IsDestroyed) return;
        if (template != null) position.SetSpine(template, i_cgName, i_nowCGAssetMenu.name);
        else if (Enum.IsDefined(i_nowCGAssetMenu.type)) position.SetImage(i_cgName, ReleaseMode.Default).Forget();
    }

    void Trade(int one, int other)
    {
        if (other < 0) return;
        m_positionProperties[one].Trade(m_positionProperties[other]);
        (m_positionProperties[one], m_positionProperties[other]) = (m_positionProperties[other], m_positionProperties[one]);
    }
}
