using System.Linq.Expressions;

namespace Engine;

/// <summary>
/// Reads and writes a number, color or true/false value of a component without allocating memory. The member must be
/// <see cref="AuthoredAttribute">authored</see>. A name such as "Material._Opacity" means a value of the renderer's material.
/// </summary>
sealed class MemberAccess(Component target, string name, MemberAccess.Pair pair)
{
    static readonly Dictionary<(Type, string), Pair?> pairs = [];

    public Component Target => target;

    public string Name => name;

    public Vector4 Read() => pair.Read(target);

    public void Write(Vector4 value) => pair.Write(target, value);

    /// <summary>Returns access to a member of an object's component, for example "Image.Color". Null if the component or the member does not exist.</summary>
    public static MemberAccess? Find(SceneObject part, string path)
    {
        var dot = path.IndexOf('.');
        foreach (var component in part.Components)
        {
            if (!IsCalled(component.GetType(), path[..dot])) continue;
            var key = (component.GetType(), path[(dot + 1)..]);
            if (!pairs.TryGetValue(key, out var pair)) pairs[key] = pair = Pair.Make(key.Item1, key.Item2);
            return pair is null ? null : new MemberAccess(component, path, pair);
        }
        return null;
    }

    static bool IsCalled(Type type, string name)
    {
        for (var level = type; level is not null; level = level.BaseType)
            if (level.Name == name) return true;
        return false;
    }

    internal sealed record Pair(Func<Component, Vector4> Read, Action<Component, Vector4> Write)
    {
        const string material = "Material.";

        public static Pair? Make(Type type, string name)
        {
            if (name.StartsWith(material, StringComparison.Ordinal) && type.IsSubclassOf(typeof(Renderer))) return OfMaterial(name[material.Length..]);
            var member = Array.Find(AuthoredMember.Of(type), member => member.Name == name);
            if (member is null) return null;
            var owner = Expression.Parameter(typeof(Component));
            var value = Expression.Parameter(typeof(Vector4));
            var memberExpression = Expression.PropertyOrField(Expression.Convert(owner, type), name);
            var x = Expression.Field(value, "X");
            var (read, write) = member.Type switch
            {
                var t when t == typeof(Color) => (Call(FromColor, memberExpression), Call(ToColor, value)),
                var t when t == typeof(bool) => (Call(FromSwitch, memberExpression), Expression.GreaterThanOrEqual(x, Expression.Constant(0.5f))),
                var t when t == typeof(float) || t == typeof(int) => (Call(FromNumber, Expression.Convert(memberExpression, typeof(float))), Expression.Convert(x, t)),
                _ => ((Expression?)null, (Expression?)null),
            };
            if (read is null) return null;
            return new Pair(
                Expression.Lambda<Func<Component, Vector4>>(read, owner).Compile(),
                Expression.Lambda<Action<Component, Vector4>>(Expression.Assign(memberExpression, write!), owner, value).Compile());
        }

        static Pair OfMaterial(string name) => new(
            component => ((Renderer)component).SharedMaterial?.Get<Vector4>(name) ?? default,
            (component, value) =>
            {
                // Write the value only if it is different, because writing creates a copy of the shared material for this renderer.
                if (component is Renderer { SharedMaterial: { } shared } renderer && shared.Get<Vector4>(name) != value) renderer.Material!.Set(name, value);
            });

        static Expression Call(Delegate method, Expression argument) => Expression.Call(method.Method, argument);

        static Vector4 FromColor(Color c) => new(c.R, c.G, c.B, c.A);

        static Color ToColor(Vector4 v) => new(v.X, v.Y, v.Z, v.W);

        static Vector4 FromSwitch(bool on) => new(on ? 1 : 0);

        static Vector4 FromNumber(float number) => new(number);
    }
}
