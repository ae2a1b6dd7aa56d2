using System.Runtime.InteropServices;

namespace Engine;

/// <summary>A corner of a mesh, packed as the graphics card reads it.</summary>
[StructLayout(LayoutKind.Sequential)]
public struct MeshVertex
{
    public Vector3 Position;

    /// <summary>Three signed bytes; see <see cref="Pack"/>.</summary>
    public uint Normal;

    /// <summary>Where the ink line around the shape moves to, and in the fourth byte how wide it is.</summary>
    public uint Line;

    public Vector2 Uv;

    /// <summary>The opacity holds what the surface is made of.</summary>
    public uint Color;

    /// <summary>Four indices into the bones of the mesh.</summary>
    public uint Joints;

    /// <summary>Their shares, which add up to 255.</summary>
    public uint Weights;

    public static uint Pack(Vector3 direction, float fourth = 0)
        => Byte(direction.X) | Byte(direction.Y) << 8 | Byte(direction.Z) << 16 | Byte(fourth) << 24;

    public static Vector3 Unpack(uint packed) => new Vector3((sbyte)packed, (sbyte)(packed >> 8), (sbyte)(packed >> 16)) / 127;

    static uint Byte(float value) => (byte)(sbyte)MathF.Round(Math.Clamp(value, -1, 1) * 127);
}
