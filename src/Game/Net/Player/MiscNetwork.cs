/*
 * Sends a gift code to the server through the inherited Request and turns three known refusals
 * into messages for the player. For any other error the handler returns false and shows nothing
 * itself.
 */
namespace Kelto.Networking;

public sealed class MiscNetwork(UserNetwork hub) : BaseNetwork(hub)
{
    /// <summary>Claims the rewards of a gift code. Returns null after a failure.</summary>
    public Task<SerialNumberRes?> SerialNumber(string serialNumber, Action<SerialNumberRes>? action = null)
        => Request("misc/SerialNumber", serialNumber, action, error => error switch
        {
            SBErrorCode.Misc_SerialNumber_Error => ShowMessage(SystemText.Misc_SerialNumber_Error),
            SBErrorCode.Misc_Repeatedly_Received => ShowMessage(SystemText.Misc_Repeatedly_Received),
            SBErrorCode.Misc_SerialNumber_MaxCount => ShowMessage(SystemText.Misc_SerialNumber_MaxCount),
            _ => false,
        });
}
