namespace Engine;

/// <summary>A part of a movie between two cuts.</summary>
/// <param name="Seconds">Duration in seconds.</param>
/// <param name="Layers">The pictures, from back to front.</param>
public sealed record MovieShot(double Seconds, List<MovieLayer> Layers);
