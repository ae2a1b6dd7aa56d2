namespace Kelto.Networking;

/// <summary>
/// Base class for the data and requests of one subject. Every request returns a task that always ends: with the result, or with null or false after a failure.
/// The player sees a message about each failure. So a screen can write <c>if (await LoadUI.Cover(() => teams.SendModifyTeam())) Close();</c>.
/// </summary>
public abstract class BaseNetwork(UserNetwork hub)
{
    protected readonly UserNetwork userNetwork = hub;

    /// <summary>Sends a request and returns the response; null after a failure.</summary>
    /// <param name="done">Runs after a success, when the state changes of the response are applied.</param>
    /// <param name="refused">Error handler. Returns true if it has handled the error. Otherwise, the player sees an error message.</param>
    /// <param name="takesChanges">Whether to apply the state changes of the response.</param>
    protected internal async Task<T?> Ask<T>(string path, object? message, Action<T>? done = null,
        Func<SBErrorCode, bool>? refused = null, bool takesChanges = true) where T : class
        => Take(await SendRequest<T>(path, message), done, refused, takesChanges);

    /// <summary>Sends a request whose response may be empty. Returns whether it has succeeded.</summary>
    /// <inheritdoc cref="Ask"/>
    protected async Task<bool> Do<T>(string path, object? message, Action? done = null,
        Func<SBErrorCode, bool>? refused = null, bool takesChanges = true) where T : class, new()
    {
        var reply = await SendRequest<T>(path, message);
        if (reply.error == 0) reply.data ??= new T();
        return Take(reply, _ => done?.Invoke(), refused, takesChanges) is not null;
    }

    /// <summary>Starts an operation of several steps. Its errors are logged even if the caller does not wait for it.</summary>
    protected internal static Task<T> Begin<T>(Func<Task<T>> steps)
    {
        var flow = steps();
        flow.Forget();
        return flow;
    }

    /// <summary>
    /// Starts an operation when the previous one of the same kind has ended. If the previous one has failed, the new one also sends its changes.
    /// </summary>
    protected static Task<T> After<T>(ref Task last, Func<Task<T>> steps)
    {
        var before = last;
        var flow = Begin(async () =>
        {
            await Task.WhenAny(before);
            return await steps();
        });
        last = flow;
        return flow;
    }

    protected Task<ResponseData<T>> SendRequest<T>(string path, object? message) where T : class
        => userNetwork.NetworkManager.SendRequest<T>(userNetwork.NetworkConfig.ServerURL + path, message);

    /// <inheritdoc cref="Ask"/>
    protected T? Take<T>(ResponseData<T> reply, Action<T>? done, Func<SBErrorCode, bool>? refused, bool takesChanges = true) where T : class
    {
        // The player may have returned to the title during the request.
        if (userNetwork == null) return null;
        if (userNetwork.NetworkManager.m_GMUnauthorizedError)
        {
            userNetwork.HandleCommonError((int)SBErrorCode.Unauthorized);
            return null;
        }
        if (reply is not { error: 0, data: { } data } || data is ICheckedReply answer && !answer.IsWhole())
        {
            var error = reply.error == 0 ? SBErrorCode.Internal_Server_Error : (SBErrorCode)reply.error;
            if (refused?.Invoke(error) != true) userNetwork.HandleCommonError((int)error);
            return null;
        }
        try
        {
            if (takesChanges && data is SnapshotMessage message) userNetwork.SnapshotCatcher(message.SnapshotList);
            done?.Invoke(data);
        }
        catch (Exception exception)
        {
            // The server has processed the request, so the caller must continue in spite of the error.
            Log.Error(exception);
        }
        return data;
    }

    /// <summary>
    /// Shows an error message with the name of the error code in small letters, for the support. Returns true, so that an error handler can end with it.
    /// </summary>
    /// <param name="advice">Explains what the player can do now.</param>
    protected static bool ShowName(SBErrorCode error, string advice = "")
        => ShowError($"{((int)error).GetDescription()}。{advice}\n<size=24>error = {error}</size>");

    /// <inheritdoc cref="ShowName"/>
    protected static bool ShowError(string text)
    {
        SystemUI.GetInstance()?.OpenDialog1Button(Tools.GetSystemText(SystemText.ErrorMessage), text);
        return true;
    }

    /// <summary>
    /// Shows a message that explains why the server has rejected the request, and returns true. For technical errors, shows nothing and returns false.
    /// </summary>
    protected static bool SayWhy(SBErrorCode error) => error > SBErrorCode.Parameter_Null && Say(((int)error).GetDescription());

    /// <inheritdoc cref="ShowName"/>
    protected static bool Say(SystemText text) => Say(Tools.GetSystemText(text));

    /// <inheritdoc cref="ShowName"/>
    protected static bool Say(string text)
    {
        SystemUI.GetInstance()?.OpenDialogMini(text);
        return true;
    }
}
