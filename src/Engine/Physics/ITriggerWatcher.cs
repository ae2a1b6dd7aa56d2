namespace Engine;

/// <summary>Implemented by components on the object of a trigger, to be notified of the colliders inside.</summary>
public interface ITriggerWatcher
{
    /// <summary>Runs in each physics step after all <c>OnFixedUpdate</c> methods, once for each collider inside.</summary>
    void WhileInside(Collider other);
}
