namespace Engine;

/// <summary>Values that go after a goal without ever jerking, even where the goal changes on the way. They are as far after the same time at any frame rate.</summary>
public struct Glide
{
    Vector4 velocity;

    public Vector4 Value { get; set; }

    /// <param name="pace">How fast: after one divided by it, about a quarter of the way is done, after seven times that nobody sees it move any more.</param>
    public void Step(Vector4 goal, float pace, float seconds)
    {
        var (away, decay) = (Value - goal, MathF.Exp(-pace * seconds));
        var push = (velocity + away * pace) * seconds;
        Value = goal + (away + push) * decay;
        velocity = (velocity - push * pace) * decay;
    }
}
