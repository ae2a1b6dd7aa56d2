namespace Engine;

/// <summary>A component beside a trigger that wants to know what is inside.</summary>
public interface ITriggerWatcher
{
    /// <summary>Once in every physics step, after all <c>OnFixedUpdate</c>, for each collider that is inside.</summary>
    void WhileInside(Collider other);
}
