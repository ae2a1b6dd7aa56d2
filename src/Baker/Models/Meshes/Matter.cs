namespace Baker.Models;

/// <summary>Material of a surface. Each vertex stores its number, and the shader lights each material differently.</summary>
enum Matter { Cloth, Skin, Hair, Metal, Lacquer, Glow, Stone, Snow }
