/*
 * Loads a context's word classes from folders chosen by product, bucket and language, and tells by
 * the last two whether loaded lists suit a context.
 */
namespace Glyphora.Client;

/// <summary>The word lists of one language and bucket.</summary>
sealed record WordLists(
    string Language, string Bucket, WordClass Common, WordClass Uncommon, WordClass Rare, WordClass Level)
{
    public static readonly WordLists None =
        new("", "", WordClass.Empty, WordClass.Empty, WordClass.Empty, WordClass.Empty);

    public bool AreFor(LevelContext context) => Language == context.Language && Bucket == context.PlayerBucket;

    public static WordLists Load(LevelContext context)
    {
        var files = context.Files;
        // Bucket B and language "de" give "WordGroups/B/de/" here; LevelFiles also tries the path
        // without the group.
        var folder = context.Product == GameNames.Glyphora ? $"WordGroups/{context.PlayerBucket}/" : "";
        if (context.Language != "en")
            folder += context.Language + "/";

        var common = WordClass.Load(files, folder + "CommonWords", folder + "CommonWordsPopIndex");
        // Rare words load without popularity, so PopularityOf gives -1 for them. Except for
        // Ushermoor, Level is the same object as Common.
        return new WordLists(context.Language, context.PlayerBucket, common,
            WordClass.Load(files, folder + "UncommonWords", folder + "UncommonWordsPopIndex"),
            WordClass.Load(files, folder + "RareWords"),
            context.Product == GameNames.Ushermoor ? WordClass.Load(files, folder + "LevelWords") : common);
    }
}
