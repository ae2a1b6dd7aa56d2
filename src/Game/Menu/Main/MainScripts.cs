/*
 * Offers two scripts that both run through InGame; "secretary" also passes a path.
 */
namespace Launcher;

sealed class MainScripts : UiScripts
{
    protected override Dictionary<string, Func<Visitor, Task>> Scripts => new()
    {
        ["main"] = visitor => InGame(visitor),
        ["secretary"] = visitor => InGame(visitor, "Character/Secretary"),
    };
}
