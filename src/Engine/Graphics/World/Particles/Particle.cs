namespace Engine;

struct Particle
{
    public Vector3 Position;
    public Vector3 Speed;
    public float Age;
    public float Lifetime;
    public float Size;
    public float Angle;
    public float Spin;
    public uint Seed;
    public Color Color;

    /// <summary>Fraction of its lifetime that has passed, from 0 to 1.</summary>
    public readonly float Progress => Age / Lifetime;
}
