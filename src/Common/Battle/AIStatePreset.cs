namespace Kelto;

public class AIStatePreset : Preset<AIStatePreset>
{
    public string state = "", target = "", moveRule = "";
}
