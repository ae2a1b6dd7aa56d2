namespace Engine;

/// <summary>A value that follows a goal smoothly, even if the goal moves. The result does not depend on the frame rate.</summary>
public struct DampedValue
{
    Vector4 velocity;

    public Vector4 Value { get; set; }

    /// <summary>Moves the value toward the goal.</summary>
    /// <param name="pace">
    /// Speed in 1/s. After 1/pace seconds, the value has covered about a quarter of the distance, after 7/pace seconds practically all of it.
    /// </param>
    public void Advance(Vector4 goal, float pace, float seconds)
    {
        var (difference, decay) = (Value - goal, MathF.Exp(-pace * seconds));
        var change = (velocity + difference * pace) * seconds;
        Value = goal + (difference + change) * decay;
        velocity = (velocity - change * pace) * decay;
    }
}
