namespace Kelto.Editors;

/// <summary>What an arena consists of, in the order of its page, whose groups have these names.</summary>
public enum ArenaPart { Light, Ground, Scenery, Decorations, Effects, Heights, Heroines, Foes, Camera }
