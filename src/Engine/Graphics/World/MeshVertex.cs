using System.Runtime.InteropServices;

namespace Engine;

/// <summary>A corner of a mesh, packed as the graphics card reads it.</summary>
[StructLayout(LayoutKind.Sequential)]
public struct MeshVertex
{
    public Vector3 Position;

    /// <summary>A direction in three bytes; see <see cref="Pack"/>.</summary>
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

    /// <summary>From -1 to 1 in steps of a byte, where 128 stands for 0; the fourth is a share from 0 to 1.</summary>
    public static uint Pack(Vector3 direction, float fourth = 0)
        => Byte(direction.X) | Byte(direction.Y) << 8 | Byte(direction.Z) << 16 | (uint)MathF.Round(Math.Clamp(fourth, 0, 1) * 255) << 24;

    public static Vector3 Unpack(uint packed) => (new Vector3(packed & 255, packed >> 8 & 255, packed >> 16 & 255) - new Vector3(128)) / 127;

    static uint Byte(float value) => (uint)(MathF.Round(Math.Clamp(value, -1, 1) * 127) + 128);
}
