/*
 * Logs in, opens the chat and writes in its world channel.
 */
using Kelto;

namespace Launcher;

sealed class ChatScripts : UiScripts
{
    protected override Dictionary<string, Func<Visitor, Task>> Scripts => new()
    {
        ["chat"] = async visitor =>
        {
            await OnTitle(visitor);
            await User.Login();
            await visitor.Open("Chat");
            await visitor.Tap("Panel/Switch", "Channels/世界", "Field/Input");
            InputFeed.Type("渡口的茶還溫著，有人一起走嗎？");
            // The first tap sends the line and empties the field, so the second adds the sample
            // message.
            await visitor.Tap("Field/Enter", "Field/Enter");
        },
    };
}
