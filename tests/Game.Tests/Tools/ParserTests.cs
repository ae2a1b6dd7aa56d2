/*
 * Checks that the parser replaces unreadable numbers and enum names with a default instead of
 * throwing, so one bad entry leaves its neighbours intact.
 */
namespace Kelto.Tests;

public class ParserTests
{
    [Fact]
    public void InvalidNumbersBecomeDefaultValue()
    {
        // 2147483648 is one above the largest int, so it counts as invalid, while spaces around 12
        // are accepted.
        Assert.Equal([0, 0, 12, 0, -3], Parser.ToInts(["", "abc", " 12 ", "2147483648", "-3"]));
        Assert.Equal([1, 0, 3], Parser.ToInts("1;;3", ';'));
        Assert.Equal([0], Parser.ToInts(null, ';'));
        Assert.Equal([1.5f, 0, 1000], Parser.ToFloats("1.5;x;1,000", ';'));
    }

    [Fact]
    public void EnumsAreParsedByNameOrNumber()
    {
        Assert.Equal([FiveElements.Metal, FiveElements.Null, (FiveElements)7, FiveElements.Null], Parser.ToEnums("metal;brass;7;", ';', FiveElements.Null));
        Assert.Equal(FiveElements.Wood, Parser.ToEnum((object)SystemText.Wood, FiveElements.Null));
        Assert.Equal(FiveElements.Fire, Parser.ToEnum((object)"2", FiveElements.Fire));
        Assert.Equal([Logic.GreaterOrEquals, Logic.Null, Logic.NotEquals], new[] { " >= ", "==", "!=" }.Select(Parser.ToLogic));
    }
}
