using System.Numerics;
using SkiaSharp;

namespace Glyphora.Minigames;

/// <summary>Finds the picture that a key in the levels of the picture games stands for.</summary>
public sealed class EmojiManagerMinigames
{
    readonly Dictionary<string, string> emojiLookup =
        Json.Read<Dictionary<string, string>>(MinigameFiles.ReadShared("Just2Emojis", "emoji_lookup")) ?? [];

    /// <returns>The picture's file. If there is none, null, with an error in the log.</returns>
    public string? GetEmojiPrefab(string key)
    {
        key = key.Trim();
        if (!emojiLookup.TryGetValue(key.ToUpperInvariant(), out var name))
            Log.Error($"no translated key value for {key}");

        // The spelling bee's pictures lie among what the server hands out.
        var file = Assets.Find($"minigames/emoji/{name}") ?? Assets.Find($"content/Glyphora/bee-{name}");
        if (file == null)
            Log.Error($"trying to get an emoji with key of \"{name}\" for {key}, but there is no such picture");
        return file;
    }
}

/// <summary>Shows the pictures of keys. The place stays empty if a key is unknown.</summary>
public static class EmojiDisplay
{
    public static void DisplayEmoji(this CluePicture place, string key)
    {
        var file = FileOf(key);
        place.Show(file ?? "", () => Open(file));
    }

    /// <summary>Paints the picture of a key ahead, for a place of this size.</summary>
    public static void Prepare(string key, Vector2 size)
    {
        if (FileOf(key) is { } file)
            CluePicture.Prepare(file, () => Open(file), size);
    }

    static string? FileOf(string key) => Stage.One<EmojiManagerMinigames>().GetEmojiPrefab(key);

    static SKImage? Open(string? file) => file == null ? null : SKImage.FromEncodedData(File.ReadAllBytes(file));
}
