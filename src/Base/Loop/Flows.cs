namespace Engine;

public static class Flows
{
    /// <summary>Starts a task that nobody awaits. An exception is logged and ends only this task.</summary>
    public static async void Forget(this Task flow)
    {
        try
        {
            await flow;
        }
        catch (OperationCanceledException)
        {
        }
        catch (Exception exception)
        {
            Log.Error(exception);
        }
    }
}
