namespace Engine;

public static class Flows
{
    /// <summary>Starts a flow that nobody awaits: its failure is logged and ends that flow only.</summary>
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
