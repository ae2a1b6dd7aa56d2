namespace Baker;

/// <summary>Shows the progress in one line of the terminal. If the output goes to a file, the line appears once and without a number.</summary>
sealed class ProgressLine(string text)
{
    readonly Lock turn = new();
    int shown = -1;

    /// <summary>Shows the progress as a percentage. Ignores values that are lower than the last one.</summary>
    /// <param name="fraction">Finished part of the work, from 0 to 1.</param>
    public void Show(float fraction)
    {
        lock (turn)
        {
            var percent = (int)(fraction * 100);
            if (percent <= shown) return;
            if (!Console.IsErrorRedirected) Console.Error.Write($"\r{text}: {percent} %");
            else if (shown < 0) Console.Error.WriteLine(text);
            shown = percent;
        }
    }

    /// <summary>Removes the line from the terminal, so that the next message takes its place.</summary>
    public void End()
    {
        if (shown >= 0 && !Console.IsErrorRedirected) Console.Error.Write("\r\e[K");
    }
}
