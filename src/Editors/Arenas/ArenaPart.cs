namespace Kelto.Editors;

/// <summary>Groups of objects in an arena, in the order of its XML file. The file uses the same names.</summary>
public enum ArenaPart { Light, Ground, Scenery, Decorations, Effects, Heights, Heroines, Foes, Camera }
