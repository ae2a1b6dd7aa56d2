namespace Kelto;

/// <summary>
/// Moves a skirt together with the thigh when a character raises its leg, for example to sit. Otherwise, the skirt would stand away from the leg.
/// </summary>
public sealed class RestingSkirt : Component
{
    Leg[] legs = [];

    protected override void OnCreated() => legs = [new Leg(Object, "L"), new Leg(Object, "R")];

    protected override void OnLateUpdate()
    {
        foreach (var leg in legs) leg.Update();
    }

    /// <summary>One leg of the character, with the joints that move the skirt above and below the knee.</summary>
    sealed class Leg(SceneObject figure, string side)
    {
        /// <summary>
        /// Angle by which the upper part of the skirt is rotated while the thigh is horizontal, for example because the character sits, in degrees.
        /// </summary>
        const float Flare = 20;

        /// <summary>
        /// Distance between the knee and the lower edge of the skirt while the thigh is horizontal, for example because the character sits, in world units.
        /// </summary>
        const float Width = 0.09f;

        readonly Transform thigh = figure.Child($"Hips/Thigh_{side}")!.Transform;
        readonly Transform upperSkirt = figure.Child($"Hips/Thigh_{side}/Lap_{side}")!.Transform;
        readonly Transform hem = figure.Child($"Hips/Thigh_{side}/Leg_{side}/Hem_{side}")!.Transform;
        readonly Vector3 knee = figure.Child($"Hips/Thigh_{side}/Leg_{side}/Hem_{side}")!.Transform.LocalPosition;
        Quaternion posed = Quaternion.Identity, lying = Quaternion.Identity;

        public void Update()
        {
            // Do nothing during animations that move the skirt themselves, such as those for sitting and lying. They change the scale of this joint.
            if (upperSkirt.LocalScale != Vector3.One) return;
            if (upperSkirt.LocalRotation != lying) posed = upperSkirt.LocalRotation;
            var raised = MathF.Max(0, Vector3.Transform(-Vector3.UnitY, thigh.LocalRotation).Z);
            upperSkirt.LocalRotation = lying = posed * Angles.AroundAxis(Vector3.UnitX, Flare * raised);
            hem.LocalPosition = knee - Vector3.UnitZ * (Width * raised);
        }
    }
}
