namespace Engine;

/// <summary>A column and a row on a grid, or how many of them something covers.</summary>
public readonly record struct Cell(int X, int Y);
