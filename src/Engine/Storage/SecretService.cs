using System.Runtime.InteropServices;

namespace Engine;

/// <summary>The password store of a Linux desktop, which is protected by the user's login.</summary>
static unsafe partial class SecretService
{
    const string Library = "libsecret-1.so.0";
    const string GLib = "libglib-2.0.so.0";
    const string GObject = "libgobject-2.0.so.0";

    /// <summary>
    /// Flag of libsecret: searches only for the program, not for the name of the schema. A locked store of GNOME finds nothing by the name of the schema.
    /// </summary>
    const int IgnoreSchemaName = 2;

    /// <summary>
    /// True if the password store is available. Without a desktop session it is not used, because a request to it would start such a session.
    /// </summary>
    public static bool IsAvailable { get; } = OperatingSystem.IsLinux()
        && Environment.GetEnvironmentVariable("DBUS_SESSION_BUS_ADDRESS") is { Length: > 0 }
        && NativeLibrary.TryLoad(Library, out _);

    /// <summary>Reads a secret, which is null if there is none. Returns false if the store is locked, or if it does not respond.</summary>
    /// <param name="isLocked">True if the store contains the secret, but the user has refused to unlock the store.</param>
    public static bool TryFind(string program, out string? secret, out bool isLocked)
    {
        (var isAnswered, secret, isLocked) = WithQuery(program, static (schema, attributes) =>
        {
            var password = secret_password_lookupv_sync(schema, attributes, 0, out var error);
            var text = Marshal.PtrToStringUTF8(password);
            secret_password_free(password);
            var isLocked = text is null && Contains(schema, attributes);
            return (FreeError(error) && !isLocked, text, isLocked);
        });
        return isAnswered;
    }

    public static bool TryStore(string program, string secret) => WithQuery(program, (schema, attributes) =>
    {
        secret_password_storev_sync(schema, attributes, null, program, secret, 0, out var error);
        return FreeError(error);
    });

    /// <summary>Returns whether the store contains a secret, even if the store is locked. False if the store does not respond.</summary>
    static bool Contains(nint schema, nint attributes)
    {
        var items = secret_password_searchv_sync(schema, attributes, 0, 0, out var error);
        if (items != 0) g_list_free_full(items, NativeLibrary.GetExport(NativeLibrary.Load(GObject), "g_object_unref"));
        return FreeError(error) && items != 0;
    }

    static bool FreeError(nint error)
    {
        if (error != 0) g_error_free(error);
        return error == 0;
    }

    static T WithQuery<T>(string program, Func<nint, nint, T> ask)
    {
        var (name, value) = (Marshal.StringToCoTaskMemUTF8("program"), Marshal.StringToCoTaskMemUTF8(program));
        var basics = NativeLibrary.Load(GLib);
        var (hash, equal) = (NativeLibrary.GetExport(basics, "g_str_hash"), NativeLibrary.GetExport(basics, "g_str_equal"));
        var (types, attributes) = (g_hash_table_new(hash, equal), g_hash_table_new(hash, equal));
        g_hash_table_insert(types, name, 0);
        g_hash_table_insert(attributes, name, value);
        var schema = secret_schema_newv(program, IgnoreSchemaName, types);
        try
        {
            return ask(schema, attributes);
        }
        finally
        {
            secret_schema_unref(schema);
            g_hash_table_unref(types);
            g_hash_table_unref(attributes);
            Marshal.FreeCoTaskMem(name);
            Marshal.FreeCoTaskMem(value);
        }
    }

    [LibraryImport(GLib)]
    private static partial nint g_hash_table_new(nint hash, nint equal);

    [LibraryImport(GLib)]
    private static partial int g_hash_table_insert(nint table, nint key, nint value);

    [LibraryImport(GLib)]
    private static partial void g_hash_table_unref(nint table);

    [LibraryImport(GLib)]
    private static partial void g_error_free(nint error);

    [LibraryImport(GLib)]
    private static partial void g_list_free_full(nint list, nint free);

    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint secret_schema_newv(string name, int flags, nint attributeTypes);

    [LibraryImport(Library)]
    private static partial void secret_schema_unref(nint schema);

    [LibraryImport(Library)]
    private static partial nint secret_password_lookupv_sync(nint schema, nint attributes, nint cancellable, out nint error);

    [LibraryImport(Library)]
    private static partial nint secret_password_searchv_sync(nint schema, nint attributes, int flags, nint cancellable, out nint error);

    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)]
    private static partial int secret_password_storev_sync(
        nint schema, nint attributes, string? collection, string label, string password, nint cancellable, out nint error);

    [LibraryImport(Library)]
    private static partial void secret_password_free(nint password);
}
