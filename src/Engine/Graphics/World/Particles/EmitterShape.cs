namespace Engine;

/// <summary>Where particles start and in which direction they move, before <see cref="ParticleSystem.ShapeAngles"/> rotates the shape.</summary>
public enum EmitterShape { Point, Ball, Ring, Cone, Box, Line }
