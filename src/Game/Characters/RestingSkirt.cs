namespace Kelto;

/// <summary>Bends a skirt along a raised thigh. Otherwise, it would stand away from the leg.</summary>
public sealed class RestingSkirt : Component
{
    Leg[] legs = [];

    protected override void OnCreated() => legs = [new Leg(Object, "L"), new Leg(Object, "R")];

    protected override void OnLateUpdate()
    {
        foreach (var leg in legs) leg.Update();
    }

    /// <summary>A leg with the joints of the skirt above and below the knee.</summary>
    sealed class Leg(SceneObject figure, string side)
    {
        /// <summary>Rotation of the upper part of the skirt when the thigh is horizontal, in degrees.</summary>
        const float Flare = 20;

        /// <summary>Distance between the knee and the hem when the thigh is horizontal, in world units.</summary>
        const float Width = 0.09f;

        readonly Transform thigh = figure.Child($"Hips/Thigh_{side}")!.Transform;
        readonly Transform upperSkirt = figure.Child($"Hips/Thigh_{side}/Lap_{side}")!.Transform;
        readonly Transform hem = figure.Child($"Hips/Thigh_{side}/Leg_{side}/Hem_{side}")!.Transform;
        readonly Vector3 knee = figure.Child($"Hips/Thigh_{side}/Leg_{side}/Hem_{side}")!.Transform.LocalPosition;
        Quaternion posed = Quaternion.Identity, lying = Quaternion.Identity;

        public void Update()
        {
            // Animations for sitting and lying contain their own pose of the skirt.
            if (upperSkirt.LocalScale != Vector3.One) return;
            if (upperSkirt.LocalRotation != lying) posed = upperSkirt.LocalRotation;
            var raised = MathF.Max(0, Vector3.Transform(-Vector3.UnitY, thigh.LocalRotation).Z);
            upperSkirt.LocalRotation = lying = posed * Angles.AroundAxis(Vector3.UnitX, Flare * raised);
            hem.LocalPosition = knee - Vector3.UnitZ * (Width * raised);
        }
    }
}
