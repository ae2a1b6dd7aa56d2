namespace Kelto;

public class AIStateGroupPreset : Preset<AIStateGroupPreset>
{
    public string condition = "";
    public int arg1, aiGroupID;
    public int[] aiStateID = [], probability = [];
}
