namespace Kelto.ShopScene;

/// <summary>Takes no taps in its first moment, so that nobody buys goods by tapping them twice.</summary>
public sealed class Hesitation : Component
{
    const float Seconds = 0.3f;

    float left;

    Group Group => field ??= Object.GetOrAdd<Group>();

    protected override void OnEnabled() => (left, Group.BlocksHits) = (Seconds, false);

    protected override void OnUpdate()
    {
        if (left > 0 && (left -= Clock.UnscaledDelta) <= 0) Group.BlocksHits = true;
    }
}
