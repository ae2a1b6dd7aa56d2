/*
 * Carries a story's number and title into the `StoryNaming` dialog and back.
 */
namespace Kelto.Editors;

public sealed record StoryName(int Number, string Title);
