/*
 * Bakes a puppet from a plan and a drawing, both given as text, and checks the render order in the
 * resulting template. The order must come from the drawing, not from the nesting of parts in the
 * plan.
 */
using System.Text;
using System.Xml.Linq;
using Baker;
using Baker.Puppets;

namespace Engine.Tests;

public class PuppetBakingTests
{
    [Fact]
    public void PartsKeepTheRenderOrderOfTheDrawing()
    {
        // The plan puts cape and belt inside body. In the drawing, the cape precedes the first
        // path of the body itself and the belt follows it, hence cape, body, belt.
        SourceFile[] files =
        [
            File("puppets/plan.xml", """
                <Puppet drawings="people" faces="faces" makes="{}_moving" scale="1" moves="Moves" first="Idle">
                  <Part group="body" about="5 5"><Part group="cape" about="5 5"/><Part group="belt" about="5 5"/></Part>
                </Puppet>
                """),
            File("people/ye-su.svg", """
                <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 10 10">
                  <g id="body"><g id="cape"><path d="M1 1h8v8h-8z"/></g><path d="M3 1h4v8h-4z"/><g id="belt"><path d="M3 4h4v1h-4z"/></g></g>
                </svg>
                """),
        ];
        var template = new PuppetSources().Plan(files).Single().Bake().Single(static made => made.Kind == "template");
        var parts = XDocument.Parse(Encoding.UTF8.GetString(template.Bytes)).Descendants("PuppetPart");
        // The order is compared as a number, since as text 10 would come before 2.
        Assert.Equal(["cape", "body", "belt"], parts.OrderBy(static part => (int)part.Attribute("order")!).Select(static part => part.Attribute("name")!.Value));
    }

    static SourceFile File(string path, string text) => new(path, Encoding.UTF8.GetBytes(text));
}
