/*
 * Checks that the description of a class changes when its result could change, and stays the same
 * when only names, comments or unused code differ. The nested classes are specimens: the tests
 * pass their types to the describing methods and do not run their Bake methods. Plain is the base
 * of the first comparisons, and the other pairs differ in one detail each, which is reached by a
 * different route, such as a virtual call, reflection or an enum name. A new kind of dependency
 * needs a new pair and a line of InlineData.
 */
using Baker;

namespace Engine.Tests;

/// <summary>Compares pairs of classes. Each pair stands for the same class before and after a change of its code.</summary>
public class UsedCodeTests
{
    [Fact]
    public void CommentsNamesAndUnusedCodeDoNotCount() => Assert.Equal(UsedCode.Describe(typeof(Plain)), UsedCode.Describe(typeof(Renamed)));

    [Theory]
    [InlineData(typeof(Plain), typeof(OtherHelper))]
    [InlineData(typeof(VirtualCall), typeof(OtherOverride))]
    [InlineData(typeof(SearchForSubclasses), typeof(OtherSubclass))]
    [InlineData(typeof(ReadByReflection), typeof(OtherMemberName))]
    [InlineData(typeof(ReadByReflection), typeof(OtherDefaultValue))]
    [InlineData(typeof(EnumAsText), typeof(OtherEnumAsText))]
    [InlineData(typeof(Numbers), typeof(OtherNumbers))]
    public void ChangeOfResultCounts(Type before, Type after) => Assert.NotEqual(UsedCode.Describe(before), UsedCode.Describe(after));

    [Fact]
    public void LostDefaultValueOfComponentCounts()
    {
        Assert.NotEqual(Describe(typeof(HasColors)), Describe(typeof(NeedsColors)));

        // The space after the name keeps out types whose names merely begin the same way. The name
        // is then removed, since it would make the two descriptions differ by itself. If neither
        // component were listed, both arrays would be empty and the test would fail.
        static string[] Describe(Type component) => [.. AuthoredScreens.DescribeTypes().Where(line => line.StartsWith($"{component} ")).Select(line => line.Replace($"{component}", ""))];
    }

    /// <summary>The baker checks tables and records again if the description of their classes changes.</summary>
    [Fact]
    public void ChangedEnumOfRowClassCounts()
        => Assert.NotEqual(DataClasses.Describe(typeof(EnumRow)).Replace(nameof(EnumRow), ""), DataClasses.Describe(typeof(OtherEnumRow)).Replace(nameof(OtherEnumRow), ""));

    /// <summary>
    /// The row classes have the same field name, and their enums differ only in the name of the
    /// single member. The description of a row therefore has to follow the types of its fields.
    /// </summary>
    sealed class EnumRow
    {
        public EnumAsText.Color color;
    }

    sealed class OtherEnumRow
    {
        public OtherEnumAsText.Color color;
    }

    sealed class HasColors : Component
    {
        [Authored] public List<Color> Colors { get; set; } = [Color.White];
    }

    /// <summary>
    /// Name and type of the property equal those in HasColors. Only the initial list differs, with
    /// no color instead of white.
    /// </summary>
    sealed class NeedsColors : Component
    {
        [Authored] public List<Color> Colors { get; set; } = [];
    }

    static class Plain
    {
        public static string Bake(Entry entry) => $"width {Twice(entry.Width)}";

        static int Twice(int number) => number * 2;

        public record struct Entry(int Width);
    }

    static class Renamed
    {
        // This method does the same as the one in <c>Plain</c>, but with other names.
        public static string Write(Row row)
            => $"width {Double(row.Width)}";

        static int Double(int width) => width * 2;

        public record struct Row(int Width)
        {
            /// <summary>
            /// Nothing calls this method. If the description followed it into Helper, Renamed would
            /// no longer equal Plain.
            /// </summary>
            public static int Unused() => Helper.Triple(1);
        }
    }

    static class OtherHelper
    {
        /// <summary>
        /// The text and the entry are the same as in Plain, but the called method multiplies by 3
        /// instead of 2. The description must include the code of called methods to notice this.
        /// </summary>
        public static string Bake(Entry entry) => $"width {Helper.Triple(entry.Width)}";

        public record struct Entry(int Width);
    }

    static class Helper
    {
        public static int Triple(int number) => number * 3;
    }

    static class VirtualCall
    {
        public static string? Bake() => Write(new Square());

        /// <summary>
        /// The call names only the ToString of object. The override that really runs can be found
        /// only because Bake creates a Square.
        /// </summary>
        static string? Write(object shape) => shape.ToString();

        class Square
        {
            public override string ToString() => "4 corners";
        }
    }

    static class OtherOverride
    {
        public static string? Bake() => Write(new Square());

        static string? Write(object shape) => shape.ToString();

        class Square
        {
            public override string ToString() => "four corners";
        }
    }

    static class SearchForSubclasses
    {
        /// <summary>
        /// Square is not mentioned here, yet the search returns it. Its body must count although no
        /// call leads to it: Corners is 4 here and 5 in OtherSubclass.
        /// </summary>
        public static Type[] Bake() => [.. typeof(Shape).Assembly.GetTypes().Where(static type => type.IsSubclassOf(typeof(Shape)))];

        class Shape;

        class Square : Shape
        {
            public int Corners => 4;
        }
    }

    static class OtherSubclass
    {
        public static Type[] Bake() => [.. typeof(Shape).Assembly.GetTypes().Where(static type => type.IsSubclassOf(typeof(Shape)))];

        class Shape;

        class Square : Shape
        {
            public int Corners => 5;
        }
    }

    static class ReadByReflection
    {
        public static object Bake() => new Row();

        class Row
        {
            /// <summary>
            /// No code reads this field, but whoever receives the object can find its name and
            /// value by reflection. So a new name, as in OtherMemberName, and a new default value,
            /// as in OtherDefaultValue, both count.
            /// </summary>
            public bool shakes;
        }
    }

    static class OtherMemberName
    {
        public static object Bake() => new Row();

        class Row
        {
            public bool moves;
        }
    }

    static class OtherDefaultValue
    {
        public static object Bake() => new Row();

        class Row
        {
            public bool shakes = true;
        }
    }

    static class EnumAsText
    {
        /// <summary>
        /// Formatting an enum writes the name of its member. Red and Green both have the value 0,
        /// so comparing the numbers would miss the change from "Red" to "Green".
        /// </summary>
        public static string Bake(Color color) => $"{color}";

        public enum Color { Red }
    }

    static class OtherEnumAsText
    {
        public static string Bake(Color color) => $"{color}";

        public enum Color { Green }
    }

    static class Numbers
    {
        /// <summary>
        /// The arrays have the same length and differ only in the last number, 5 or 6. The
        /// description must cover the contents of the array.
        /// </summary>
        public static int Bake(int at) => new[] { 3, 1, 4, 1, 5 }[at];
    }

    static class OtherNumbers
    {
        public static int Bake(int at) => new[] { 3, 1, 4, 1, 6 }[at];
    }
}
