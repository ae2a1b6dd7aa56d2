namespace Kelto;

/// <summary>Table of conditions that an effect can require.</summary>
[LoadedAt(LoadTime.Login)]
public class ConditionPreset : Preset<ConditionPreset>
{
    public string name = "", note = "", command = "", target = "", arg_1 = "", arg_2 = "", arg_3 = "", arg_4 = "", arg_5 = "", arg_6 = "", arg_7 = "";
}
