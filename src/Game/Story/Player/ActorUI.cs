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
}
