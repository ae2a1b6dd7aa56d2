/*
 * Maps each kind of total to the Player field that holds it, so that code handling a new total
 * needs no switch over the kinds.
 */
namespace Kelto.Networking;

/// <summary>Currencies and points of the player. If one of them changes, the server sends only the new total.</summary>
public static class PlayerTotals
{
    /// <summary>
    /// Returns a reference to the field, not a copy: All[SnapshotType.Coin](player) = 500 sets
    /// player.Coin. Computed properties such as Crystal_Total therefore cannot be entries.
    /// </summary>
    public delegate ref int Total(Player player);

    /// <summary>
    /// The indexer throws for a SnapshotType that has no entry here; TryGetValue tells totals from
    /// other kinds.
    /// </summary>
    public static IReadOnlyDictionary<SnapshotType, Total> All { get; } = new Dictionary<SnapshotType, Total>
    {
        [SnapshotType.Coin] = static player => ref player.Coin,
        [SnapshotType.Crystal] = static player => ref player.Crystal,
        [SnapshotType.Crystal_Paid] = static player => ref player.Crystal_Paid,
        [SnapshotType.Ore] = static player => ref player.Ore,
        [SnapshotType.HonorPoint] = static player => ref player.HonorPoint,
        [SnapshotType.GuildPoint] = static player => ref player.GuildPoint,
        [SnapshotType.FriendPoint] = static player => ref player.FriendPoint,
        [SnapshotType.EventPoint] = static player => ref player.EventPoint,
        [SnapshotType.FurCoinStandard] = static player => ref player.FurCoinStandard,
        [SnapshotType.FurCoinPremium] = static player => ref player.FurCoinPremium,
    };
}
