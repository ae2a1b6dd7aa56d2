using System.Runtime.InteropServices;

namespace Engine;

/// <summary>A vertex of a mesh, in the format of the GPU.</summary>
[StructLayout(LayoutKind.Sequential)]
public struct MeshVertex
{
    public Vector3 Position;

    /// <summary>Direction of the surface; see <see cref="Pack"/>.</summary>
    public uint Normal;

    /// <summary>Direction in which the outline extends; the fourth byte is its width. See <see cref="Pack"/>.</summary>
    public uint Line;

    public Vector2 Uv;

    /// <summary>
    /// Color of the vertex in three bytes. The fourth byte is not the opacity but the kind of surface, such as skin or metal. Matter.glsl lists the kinds.
    /// </summary>
    public uint Color;

    /// <summary>Four indices of joints, one byte each.</summary>
    public uint Joints;

    /// <summary>Skin weights of the four joints, one byte each. Their sum is 255.</summary>
    public uint Weights;

    /// <summary>Stores a vector in four bytes.</summary>
    /// <param name="direction">Coordinates from -1 to 1. Byte 128 stands for 0.</param>
    /// <param name="fourth">Value of the fourth byte, from 0 to 1.</param>
    public static uint Pack(Vector3 direction, float fourth = 0)
        => Byte(direction.X) | Byte(direction.Y) << 8 | Byte(direction.Z) << 16 | (uint)MathF.Round(Math.Clamp(fourth, 0, 1) * 255) << 24;

    public static Vector3 Unpack(uint packed) => (new Vector3(packed & 255, packed >> 8 & 255, packed >> 16 & 255) - new Vector3(128)) / 127;

    static uint Byte(float value) => (uint)(MathF.Round(Math.Clamp(value, -1, 1) * 127) + 128);
}
