using System.Buffers.Binary;
using System.Buffers.Text;

namespace Glyphora.Minigames.ImageQuiz;

/// <summary>The rows that were played, stored in Base64: a byte for the kind of list, then four each.</summary>
public sealed class QuizUserData
{
    const byte Integers = 1;

    public List<int> UsedLevels { get; private init; } = [];

    static string Key => MinigameFiles.Key("IMAGEQUIZ:usedLevels");

    public static QuizUserData Load()
    {
        var stored = Stage.Settings.GetString(Key);
        if (!Base64.IsValid(stored) || Convert.FromBase64String(stored) is not [Integers, .. var bytes])
            return new();

        var ids = bytes.Chunk(sizeof(int)).Where(id => id.Length == sizeof(int));
        return new() { UsedLevels = [.. ids.Select(id => BinaryPrimitives.ReadInt32LittleEndian(id))] };
    }

    public void Save()
    {
        var bytes = new byte[1 + UsedLevels.Count * sizeof(int)];
        bytes[0] = Integers;
        foreach (var (i, id) in UsedLevels.Index())
            BinaryPrimitives.WriteInt32LittleEndian(bytes.AsSpan(1 + i * sizeof(int)), id);
        Stage.Settings.SetString(Key, Convert.ToBase64String(bytes));
        PrefsSerializationManager.SavePlayerPrefs();
    }
}
