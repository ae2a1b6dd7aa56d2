namespace Baker.Figures;

/// <summary>What a surface is made of. The shader lights each kind in its own way and knows it by this number.</summary>
enum Matter { Cloth, Skin, Hair, Metal, Lacquer, Glow, Stone, Snow }
