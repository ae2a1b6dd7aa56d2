/*
 * Binds fixed numbers to layer names in one call, and defines one sorting layer.
 */
namespace Kelto;

/// <summary>Defines the layers of the game. Cameras, raycasts and collisions use them to select objects.</summary>
public static class GameLayers
{
    public static void Define()
    {
        Layers.Define(0, "Default");
        Layers.Define(1, "Ignore Render");
        Layers.Define(5, "UI");
        Layers.Define(6, "UITop");
        Layers.Define(7, "3DTo2D");
        Layers.Define(8, "Ground");
        Layers.Define(9, "MovableObject1");
        Layers.Define(10, "MovableObject2");
        Layers.Define(11, "MovableObject0");
        // The digit in the name gives no offset: 0 is layer 11, while 1 and 2 are layers 9 and 10.
        Layers.Define(12, "Particle");
        Layers.Define(13, "PromptObject");
        Layers.Define(14, "Sabrel");
        Layers.Define(15, "Enemy");
        Layers.Define(16, "UltimateSkillBack");
        Layers.Define(17, "UltimateSkillFront");
        // Defined apart from layer 5, which has the same name.
        SortingLayers.Define("UI");
    }
}
