namespace Kelto;

/// <summary>Lets a skirt lie on the thigh of a bent leg, off which it would stand like a bell.</summary>
public sealed class RestingSkirt : Component
{
    Leg[] legs = [];

    protected override void OnCreated() => legs = [new Leg(Object, "L"), new Leg(Object, "R")];

    protected override void OnLateUpdate()
    {
        foreach (var leg in legs) leg.Cover();
    }

    /// <summary>One leg, and the cloth round it above and below the knee.</summary>
    sealed class Leg(SceneObject figure, string side)
    {
        /// <summary>How much wider a skirt becomes toward its hem, in degrees, and how far it is from the knee there.</summary>
        const float Flare = 20, Width = 0.09f;

        readonly Transform thigh = figure.Child($"Hips/Thigh_{side}")!.Transform;
        readonly Transform lap = figure.Child($"Hips/Thigh_{side}/Lap_{side}")!.Transform;
        readonly Transform hem = figure.Child($"Hips/Thigh_{side}/Leg_{side}/Hem_{side}")!.Transform;
        readonly Vector3 knee = figure.Child($"Hips/Thigh_{side}/Leg_{side}/Hem_{side}")!.Transform.LocalPosition;
        Quaternion posed = Quaternion.Identity, lying = Quaternion.Identity;

        public void Cover()
        {
            // Whoever sits or lies has it posed for that.
            if (lap.LocalScale != Vector3.One) return;
            if (lap.LocalRotation != lying) posed = lap.LocalRotation;
            var raised = MathF.Max(0, Vector3.Transform(-Vector3.UnitY, thigh.LocalRotation).Z);
            lap.LocalRotation = lying = posed * Angles.About(Vector3.UnitX, Flare * raised);
            hem.LocalPosition = knee - Vector3.UnitZ * (Width * raised);
        }
    }
}
