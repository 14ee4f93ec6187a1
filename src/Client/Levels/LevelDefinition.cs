namespace Glyphora.Client;

/// <summary>A level's place: its chapter, its number and its position within the chapter.</summary>
public sealed record LevelDefinition(int Chapter = 0, int Level = 0, int ChapterLevel = 0)
{
    public override string ToString() => $"[Chapter:{Chapter}, Level:{Level}, ChapterLevel:{ChapterLevel}]";
}
