namespace Kelto.Networking;

/// <summary>
/// A part of what the server does for the player, with all that the client knows of it. Every operation takes what to do when it has worked
/// and returns a task that ends when all is over, however it went: with what came of it, or with null or false.
/// Failures are told to the player here. So a screen writes <c>if (await LoadUI.Cover(() => teams.SendModifyTeam())) Close();</c> and cannot get stuck.
/// </summary>
public abstract class BaseNetwork(UserNetwork hub)
{
    protected readonly UserNetwork userNetwork = hub;

    /// <summary>Asks for something that has a result.</summary>
    /// <param name="done">Runs when the player's state has changed as the reply says.</param>
    /// <param name="refused">Says whether it has dealt with a failure; else the player is told.</param>
    /// <param name="takesChanges">Whether the changes that the reply tells are for this client.</param>
    protected internal async Task<T?> Ask<T>(string path, object? message, Action<T>? done = null,
        Func<SBErrorCode, bool>? refused = null, bool takesChanges = true) where T : class
        => Take(await SendRequest<T>(path, message), done, refused, takesChanges);

    /// <summary>Asks for something that works or does not. The reply may have nothing to add.</summary>
    /// <inheritdoc cref="Ask"/>
    protected async Task<bool> Do<T>(string path, object? message, Action? done = null,
        Func<SBErrorCode, bool>? refused = null, bool takesChanges = true) where T : class, new()
    {
        var reply = await SendRequest<T>(path, message);
        if (reply.error == 0) reply.data ??= new T();
        return Take(reply, _ => done?.Invoke(), refused, takesChanges) is not null;
    }

    /// <summary>Does what takes more than one step. Nobody has to wait for it.</summary>
    protected internal static Task<T> Begin<T>(Func<Task<T>> steps)
    {
        var flow = steps();
        flow.Forget();
        return flow;
    }

    /// <summary>Does the same once more only when the time before is over, since what failed then is to be sent again.</summary>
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
        // The player may have left for the title meanwhile.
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
            // The server has done its part, and whoever waits for that must go on.
            Log.Error(exception);
        }
        return data;
    }

    /// <summary>Tells the player what has gone wrong, and small below it the name by which whoever helps her finds it. Always true, so that it can end a <c>refused</c>.</summary>
    /// <param name="advice">What has become of what she did, and what she can do now.</param>
    protected static bool ShowName(SBErrorCode error, string advice = "")
        => ShowError($"{((int)error).GetDescription()}。{advice}\n<size=24>error = {error}</size>");

    /// <inheritdoc cref="ShowName"/>
    protected static bool ShowError(string text)
    {
        SystemUI.GetInstance()?.OpenDialog1Button(Tools.GetSystemText(SystemText.ErrorMessage), text);
        return true;
    }

    /// <summary>Tells the player why she cannot have what she wanted. True for what is no fault of the game.</summary>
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
