/*
 * Narrows what a TextField accepts by wrapping its Allows check in OnStart, so that a character
 * must pass both the earlier check and this one.
 */
namespace Glyphora.Client.Spare;

/// <summary>Allows only some characters in the text field on the same object.</summary>
public sealed class InputFieldPlus : Component
{
    public bool LetterOrDigit { get; init; } = true;

    public bool WhiteSpace { get; init; } = true;

    public bool Punctuation { get; init; } = true;

    public string Additional { get; init; } = "";

    protected override void OnStart()
    {
        if (Get<TextField>() is not { } field)
            return;

        // Kept in a local because a lambda that read field.Allows would call itself. Without an
        // earlier check, null counts as allowed.
        var before = field.Allows;
        field.Allows = letter => before?.Invoke(letter) != false && Allows(letter);
    }

    bool Allows(char letter) =>
        LetterOrDigit && char.IsLetterOrDigit(letter) || WhiteSpace && char.IsWhiteSpace(letter) ||
        Punctuation && char.IsPunctuation(letter) || Additional.Contains(letter);
}
