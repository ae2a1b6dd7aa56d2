/*
 * Compares two ways to get a screen: Read parses the baked file and builds its objects, and
 * OpenAgain copies an existing tree. ReadOnce bakes the markup and builds the template beforehand,
 * so neither measurement includes baking.
 */
using System.Text;
using BenchmarkDotNet.Attributes;

/// <summary>Creates a copy of a template with 200 objects. The limit is 5 ms.</summary>
public class TemplateBenchmarks
{
    /// <summary>
    /// The range repeats a row of six elements, counting the row itself, which gives about 200
    /// objects.
    /// </summary>
    const string Screen = """
        <Canvas>
          <RowLayout each="1..33" name="Row{}" with="Group" anchor="top left" at="12 -24" size="400 84" spacing="12">
            <Button name="Slot" sprite="slot" size="84"><Image name="Icon" size="60"/><Text name="Count" anchor="bottom right">12</Text></Button>
            <Text name="Name" font-size="28" size="200 84">霧嶺鐘聲</Text>
            <Image name="Mark" active="false"/>
          </RowLayout>
        </Canvas>
        """;

    byte[] file = [];
    SceneObject template = null!;

    [GlobalSetup]
    public void ReadOnce()
    {
        Loop.Reset();
        file = new AuthoredScreens([("templates/Screen.xml", Screen)]).Bake("templates/Screen.xml");
        template = Read();
    }

    [Benchmark(Baseline = true)]
    public SceneObject Read() => new TreeBuilder(Element.Parse(Encoding.UTF8.GetString(file), "Screen")).Roots[0];

    /// <summary>
    /// Destroys each copy at once, so that copies do not pile up between calls.
    /// </summary>
    [Benchmark]
    public void OpenAgain() => template.Copy().DestroyNow();
}
