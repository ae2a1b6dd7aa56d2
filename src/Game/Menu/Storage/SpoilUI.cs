/*
 * Serves only as a scope for the nested enum SpoilGetType.
 */
namespace Kelto;

[Unbuilt]
public class SpoilUI { public enum SpoilGetType { Drop, Item } }
