using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Camera, target and time for all shaders. The layout must match the block "View" in View.glsl.</summary>
[StructLayout(LayoutKind.Sequential)]
readonly record struct ViewBlock(Matrix4x4 ViewProjection, Matrix4x4 View, Vector4 Eye, Vector4 TargetSize, Vector4 Time);
