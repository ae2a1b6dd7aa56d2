namespace Engine;

/// <summary>Where particles begin and which way they go: from a point upward, out of a ball, ring or cone, from a box, or from anywhere on a line along x.</summary>
public enum EmitterShape { Point, Ball, Ring, Cone, Box, Line }
