/*
 * Table, loaded at login, of conditions, AI state IDs and probabilities.
 */
namespace Kelto;

[LoadedAt(LoadTime.Login)]
public class AIStateGroupPreset : Preset<AIStateGroupPreset>
{
    public string condition = "";
    public int arg1, aiGroupID;
    public int[] aiStateID = [], probability = [];
}
