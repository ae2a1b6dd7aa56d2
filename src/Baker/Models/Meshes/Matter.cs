namespace Baker.Models;

/// <summary>Material of a surface. The shader lights each material differently, and gets this number for each vertex.</summary>
enum Matter { Cloth, Skin, Hair, Metal, Lacquer, Glow, Stone, Snow }
