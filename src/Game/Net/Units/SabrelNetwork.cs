/*
 * Holds units by ID and runs a status change immediately when asked.
 */
namespace Kelto.Networking;

[Unbuilt]
public class SabrelNetwork
{
    public Dictionary<long, Sabrel> SabrelDict { get; } = [];

    public void SendSabrelStatusChange(Action action) => action();

    public bool IsSBArmorySlotFull => false;
}
