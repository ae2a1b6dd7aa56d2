namespace Kelto.Networking;

/// <summary>
/// Base class for the data and requests of one subject, such as mails or quests. Every request returns a task that always ends: with the result, or with null
/// or false after a failure.
/// The player sees a message about each failure. So a screen can write <c>if (await LoadUI.Cover(() => teams.SendModifyTeam())) Close();</c>.
/// </summary>
public abstract class BaseNetwork(UserNetwork hub)
{
    protected readonly UserNetwork userNetwork = hub;

    /// <summary>Sends a request and returns the response; null after a failure.</summary>
    /// <param name="onSuccess">Runs after a success, when the state changes of the response are applied.</param>
    /// <param name="handleError">Error handler. Returns true if it has handled the error. Otherwise, the player sees an error message.</param>
    /// <param name="appliesChanges">Whether to apply the state changes of the response.</param>
    protected internal async Task<T?> Request<T>(string path, object? message, Action<T>? onSuccess = null,
        Func<SBErrorCode, bool>? handleError = null, bool appliesChanges = true) where T : class
        => HandleResponse(await SendRequest<T>(path, message), onSuccess, handleError, appliesChanges);

    /// <summary>Sends a request whose response may be empty. Returns whether the request has succeeded.</summary>
    /// <param name="handleError">Error handler. Returns true if it has handled the error. Otherwise, the player sees an error message.</param>
    protected async Task<bool> TryRequest<T>(string path, object? message, Action? onSuccess = null,
        Func<SBErrorCode, bool>? handleError = null, bool appliesChanges = true) where T : class, new()
    {
        var reply = await SendRequest<T>(path, message);
        if (reply.error == 0) reply.data ??= new T();
        return HandleResponse(reply, _ => onSuccess?.Invoke(), handleError, appliesChanges) is not null;
    }

    /// <summary>Starts an operation of several steps. Its errors are logged even if the caller does not wait for it.</summary>
    protected internal static Task<T> StartOperation<T>(Func<Task<T>> operation)
    {
        var task = operation();
        task.Forget();
        return task;
    }

    /// <summary>
    /// Starts an operation when the previous one of the same kind has ended. The new operation also sends the changes that the previous one could not send
    /// because of an error.
    /// </summary>
    protected static Task<T> StartAfterPrevious<T>(ref Task last, Func<Task<T>> operation)
    {
        var previous = last;
        var task = StartOperation(async () =>
        {
            await Task.WhenAny(previous);
            return await operation();
        });
        last = task;
        return task;
    }

    protected Task<ResponseData<T>> SendRequest<T>(string path, object? message) where T : class
        => userNetwork.NetworkManager.SendRequest<T>(userNetwork.NetworkConfig.ServerURL + path, message);

    /// <summary>Applies a response to the player's data and returns its content. After an error, informs the player and returns null.</summary>
    protected T? HandleResponse<T>(ResponseData<T> reply, Action<T>? onSuccess, Func<SBErrorCode, bool>? handleError, bool appliesChanges = true) where T : class
    {
        // The player has returned to the title during the request, so the data that the response would change no longer exists.
        if (!userNetwork.Exists()) return null;
        if (userNetwork.NetworkManager.m_GMUnauthorizedError)
        {
            userNetwork.HandleCommonError((int)SBErrorCode.Unauthorized);
            return null;
        }
        if (reply is not { error: 0, data: { } data } || data is ICheckedReply checkedReply && !checkedReply.IsWhole())
        {
            var error = reply.error == 0 ? SBErrorCode.Internal_Server_Error : (SBErrorCode)reply.error;
            if (handleError?.Invoke(error) != true) userNetwork.HandleCommonError((int)error);
            return null;
        }
        try
        {
            if (appliesChanges && data is SnapshotMessage message) userNetwork.SnapshotCatcher(message.SnapshotList);
            onSuccess?.Invoke(data);
        }
        catch (Exception exception)
        {
            // An error in the client, for example in a callback. The server has already processed the request, so treat the request as successful.
            Log.Error(exception);
        }
        return data;
    }

    /// <summary>
    /// Shows an error message. Below it, small letters show the name of the error code, which the player can tell the support. Always returns true, so that an
    /// error handler can return this result.
    /// </summary>
    /// <param name="advice">Explains what the player can do now.</param>
    protected static bool ShowErrorCode(SBErrorCode error, string advice = "")
        => ShowError($"{((int)error).GetDescription().TrimEnd('。')}。{advice}\n<size=24>error = {error}</size>");

    /// <summary>Shows an error message in a dialog with one button. Always returns true, so that an error handler can return this result.</summary>
    protected static bool ShowError(string text)
    {
        SystemUI.GetInstance()?.OpenDialog1Button(Tools.GetSystemText(SystemText.ErrorMessage), text);
        return true;
    }

    /// <summary>
    /// Shows a message that explains why the server has rejected the request, and returns true. For technical errors, shows nothing and returns false.
    /// </summary>
    protected static bool ShowReason(SBErrorCode error) => error > SBErrorCode.Parameter_Null && ShowMessage(((int)error).GetDescription());

    /// <summary>Shows a system text in a small dialog. Always returns true, so that an error handler can return this result.</summary>
    protected static bool ShowMessage(SystemText text) => ShowMessage(Tools.GetSystemText(text));

    /// <summary>Shows a text in a small dialog. Always returns true, so that an error handler can return this result.</summary>
    protected static bool ShowMessage(string text)
    {
        SystemUI.GetInstance()?.OpenDialogMini(text);
        return true;
    }
}
