/*
 * Table, loaded at login, of state, target and move rule texts.
 */
namespace Kelto;

[LoadedAt(LoadTime.Login)]
public class AIStatePreset : Preset<AIStatePreset>
{
    public string state = "", target = "", moveRule = "";
}
