using System.Runtime.InteropServices;

namespace Engine;

/// <summary>What all shaders know of the camera, the target and the time, as the block "View" of their texts lays it out.</summary>
[StructLayout(LayoutKind.Sequential)]
readonly record struct ViewBlock(Matrix4x4 ViewProjection, Matrix4x4 View, Vector4 Eye, Vector4 TargetSize, Vector4 Time);
