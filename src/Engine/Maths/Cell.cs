using System.Runtime.Serialization;

namespace Engine;

/// <summary>A column and a row on a grid, or how many of them something covers. In files they are x and y.</summary>
[DataContract]
public readonly record struct Cell([property: DataMember(Name = "x")] int X, [property: DataMember(Name = "y")] int Y);
