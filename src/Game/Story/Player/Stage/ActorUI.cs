using Kelto.AssetMenu;

namespace Kelto;

/// <summary>The character slots A to E of a story scene.</summary>
public sealed class ActorUI : Component
{
    [Authored] public ActorPositionProperty[] m_positionProperties = [];

    public void Initialize()
    {
        foreach (var position in m_positionProperties) position.Initialize();
    }

    /// <summary>
    /// Moves the characters who stay to their slots for the next line, so that they do not have to be loaded again.
    /// Characters who leave move to a free slot if another character needs theirs.
    /// </summary>
    /// <param name="nextNames">Names of the pictures in each slot for the next line; empty for a free slot.</param>
    public void Rearrange(string[] nextNames)
    {
        foreach (var (i, name) in nextNames.Index())
            if (name != "" && !IsOn(i)) SwapSlots(i, Array.FindIndex(m_positionProperties, position => position.IsTaken && position.Displays(name)));
        foreach (var (i, name) in nextNames.Index())
            if (name != "" && !IsOn(i) && m_positionProperties[i].IsTaken)
                SwapSlots(i, Enumerable.Range(0, nextNames.Length).FirstOrDefault(index => nextNames[index] == "" && !m_positionProperties[index].Object.ActiveSelf, -1));

        bool IsOn(int slot) => m_positionProperties[slot].IsTaken && m_positionProperties[slot].Displays(nextNames[slot]);
    }

    /// <summary>Shows a character in a slot, as an animated portrait if one exists, otherwise as a still picture.</summary>
    public async Task SetupCG(string i_cgName, FullBodyCGAssetMenu i_nowCGAssetMenu, int i_cgPositionIndex)
    {
        var position = m_positionProperties[i_cgPositionIndex];
        var template = i_nowCGAssetMenu.type == CharacterCGType.Spine ? await SpineTools.GetSpinePrefab(i_nowCGAssetMenu.name) : null;
        // The story view was destroyed while the picture was loading, so there is nothing to show.
        if (IsDestroyed) return;
        if (template.Exists()) position.SetSpine(template, i_cgName, i_nowCGAssetMenu.name);
        else if (Enum.IsDefined(i_nowCGAssetMenu.type)) position.SetImage(i_cgName, ReleaseMode.Default).Forget();
    }

    void SwapSlots(int first, int second)
    {
        if (second < 0) return;
        m_positionProperties[first].SwapSlotWith(m_positionProperties[second]);
        (m_positionProperties[first], m_positionProperties[second]) = (m_positionProperties[second], m_positionProperties[first]);
    }
}
