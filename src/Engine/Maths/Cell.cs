using System.Runtime.Serialization;

namespace Engine;

/// <summary>Column and row on a grid, or a size in columns and rows. JSON files contain them as x and y.</summary>
[DataContract]
public readonly record struct Cell([property: DataMember(Name = "x")] int X, [property: DataMember(Name = "y")] int Y);
