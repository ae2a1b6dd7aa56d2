namespace Kelto;

/// <summary>
/// Table of the effects that reforms (permanent improvements of a unit) and soul stones can have. An empty list of weapon types or elements means all of them.
/// </summary>
[LoadedAt(LoadTime.Login)]
public class ReformContentsPreset : Preset<ReformContentsPreset>
{
    public string name = "", icon = "", color1 = "", color2 = "";
    public string[] weapontypeArray = [], fiveElementArray = [];
    public int hp, atk, def, weight, rng, agi, dex, cri, blc, tan, ang, scp, pas, act, hst, unyong, mtl, preReformID, excluReformID;
    public string tip = "";

    public ReformContentsPreset[] GetReformContentsPresetsByIDArray(int[] IDs)
        => FindAll(IDs.Where(id => id != 0)).ToArray();
}
