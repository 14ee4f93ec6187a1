namespace Glyphora.Client.Features.Clubs;

/// <summary>
/// A set of pictures with ids, for players or for clubs. Players can wear a portrait instead. All pictures are given by
/// their names.
/// </summary>
public sealed class AvatarConfig(string folder, int count)
{
    sealed class Sets
    {
        public readonly AvatarConfig Members = new("avatar", 31), Emblems = new("emblem", 24);
    }

    readonly List<string> avatarSprites = [.. Enumerable.Range(0, count).Select(id => $"{folder}/{id}")];

    /// <summary>The faces of players. The last one has to be won.</summary>
    public static AvatarConfig Members => Stage.One<Sets>().Members;

    /// <summary>The clubs' shields.</summary>
    public static AvatarConfig Emblems => Stage.One<Sets>().Emblems;

    /// <summary>Whether the player has won the last face. The feature whose prize it is tells.</summary>
    public Func<bool> IsLastWon { get; set; } = () => true;

    /// <summary>The portraits that the player may wear. Their feature tells.</summary>
    public Func<IEnumerable<string>> UnlockedPortraits { get; set; } = () => [];

    public List<string> PortraitSprites { get; } = [];

    /// <summary>The silhouettes of the portraits. Each has the name of its portrait with "_silhouette" added.</summary>
    public List<string> PortraitAltSprites { get; } = [];

    public int AvatarSpritesCount => avatarSprites.Count;

    /// <summary>
    /// The picture for an id. Unknown ids get one too, because a server may know more pictures than this game.
    /// </summary>
    public string GetAvatarSpriteByID(int id, string? portraitID = null)
    {
        if (GetPortraitSpriteByName(portraitID) is { } portrait)
            return portrait;
        if (id >= 0 && id < AvatarSpritesCount)
            return avatarSprites[id];

        Log.Warning($"Returning random Avatar Sprite for: {id}");
        return id < 0 ? avatarSprites[SocialManager.Dice.Next(AvatarSpritesCount)] : avatarSprites[^1];
    }

    public string? GetPortraitSpriteByName(string? name) => PortraitSprites.Find(sprite => sprite == name);

    public string? GetAltPortraitSpriteByName(string? name) =>
        PortraitAltSprites.Find(sprite => sprite == $"{name}_silhouette");

    public int GetIDByAvatarSprite(string sprite, bool randomIfNotFound) =>
        avatarSprites.IndexOf(sprite) is >= 0 and var id ? id
        : randomIfNotFound ? SocialManager.Dice.Next(AvatarSpritesCount) : 0;
}
