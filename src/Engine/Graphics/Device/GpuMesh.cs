namespace Engine;

/// <summary>A mesh in GPU memory.</summary>
unsafe class GpuMesh
{
    readonly GpuObject vertexArray = new(GpuObjectKind.VertexArray);
    private protected readonly GpuObject Vertices = new(GpuObjectKind.Buffer);
    readonly GpuObject indices = new(GpuObjectKind.Buffer);
    int indexCapacity;

    private protected GpuMesh() { }

    public uint Id => vertexArray.Id;

    public int IndexCount { get; private set; }

    public void SetIndices(ReadOnlySpan<int> values)
    {
        Device.BindMesh(this);
        Gl.glBindBuffer(Gl.ElementBuffer, indices.Id);
        IndexCount = values.Length;
        fixed (int* data = values) WriteBuffer(Gl.ElementBuffer, data, values.Length * sizeof(int), ref indexCapacity);
    }

    public void Free()
    {
        vertexArray.Free();
        Vertices.Free();
        indices.Free();
    }

    /// <summary>Writes data into the buffer that OpenGL currently uses for this target. If the buffer is too small, it is enlarged.</summary>
    /// <param name="buffer">OpenGL constant of the target, such as <see cref="Gl.ArrayBuffer"/>.</param>
    /// <param name="size">Size of the data, in bytes.</param>
    /// <param name="capacity">Current size of the buffer, in bytes.</param>
    private protected static void WriteBuffer(uint buffer, void* data, int size, ref int capacity)
    {
        if (size > capacity)
        {
            capacity = size + size / 4;
            Gl.glBufferData(buffer, capacity, null, Gl.DynamicDraw);
        }
        if (size > 0) Gl.glBufferSubData(buffer, 0, size, data);
    }
}

/// <summary>
/// A mesh whose vertices have the fields of <typeparamref name="TVertex"/>. They become the inputs 0, 1, 2… of the vertex shader. A <c>uint</c> field is a
/// color of four bytes.
/// </summary>
sealed unsafe class GpuMesh<TVertex> : GpuMesh where TVertex : unmanaged
{
    int vertexCapacity;

    public GpuMesh()
    {
        Device.BindMesh(this);
        Gl.glBindBuffer(Gl.ArrayBuffer, Vertices.Id);
        var offset = 0;
        var index = 0u;
        foreach (var field in typeof(TVertex).GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic))
        {
            var isColor = field.FieldType == typeof(uint);
            var count = isColor ? 4 : Floats(field.FieldType);
            Gl.glEnableVertexAttribArray(index);
            Gl.glVertexAttribPointer(index++, count, isColor ? Gl.UnsignedByte : Gl.Float, isColor ? (byte)1 : (byte)0, sizeof(TVertex), offset);
            offset += isColor ? 4 : count * 4;
        }
        if (offset != sizeof(TVertex)) throw new ArgumentException($"{typeof(TVertex).Name} has gaps between its fields.");
    }

    public void SetVertices(ReadOnlySpan<TVertex> values)
    {
        Gl.glBindBuffer(Gl.ArrayBuffer, Vertices.Id);
        fixed (TVertex* data = values) WriteBuffer(Gl.ArrayBuffer, data, values.Length * sizeof(TVertex), ref vertexCapacity);
    }

    /// <summary>Replaces vertices, beginning at the index <paramref name="first"/>. The number of vertices stays the same.</summary>
    public void ChangeVertices(int first, ReadOnlySpan<TVertex> values)
    {
        Gl.glBindBuffer(Gl.ArrayBuffer, Vertices.Id);
        fixed (TVertex* data = values) Gl.glBufferSubData(Gl.ArrayBuffer, first * sizeof(TVertex), values.Length * sizeof(TVertex), data);
    }

    static int Floats(Type type)
        => type == typeof(float) ? 1 : type == typeof(Vector2) ? 2 : type == typeof(Vector3) ? 3 : type == typeof(Vector4) ? 4
            : throw new ArgumentException($"{type.Name} cannot be the type of a vertex field.");
}
