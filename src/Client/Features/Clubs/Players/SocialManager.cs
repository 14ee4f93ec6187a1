namespace Glyphora.Client.Features.Clubs;

/// <summary>The name and the face under which the player meets others.</summary>
public static class SocialManager
{
    /// <summary>The number of faces from which a random one is taken. The others have to be chosen or won.</summary>
    public const int MAX_AVATARS = 25;

    public static readonly IReadOnlyList<string> Adjectives = Words("""
        Clever Charming Lucky Blessed Upscale Opulent Likable Sweet Alluring Magnetic Golden Elite Brainy Brilliant
        Handsome Pretty Foxy Savvy Pro Wise Witty Smart Sprightly Slick Cunning Subtle Bright Crazy Cuddly Racy Spicy
        Slinky Warm Cool Smooth Smarmy Wintry Tranquil Dreamy Liberal Carefree Sparkly Exotic Tender Wild Daring
        Loving Poetic Gentle Romantic Ardent Sultry Fervent Devout Pious Hearty Eager Fiery Wishful Heated Zealous
        Fierce Strong Powerful Earnest Keen Bold Stormy Untamed Mighty Neon Flying Tricky Sturdy Zen Rosy Flowery
        Major Cosmic Blazing Mega Delicate Elegant Fragile Rare Soft Profound Flawless Fine Great Grand Superior
        Lovely Ornate Dapper Stylish Noble Chic Classy Jazzy Nifty Trendy Dashing Ritzy Sassy Showy
        """);

    public static readonly IReadOnlyList<string> Nouns = Words("""
        Gambler Cowgirl Cowboy Mistress Master Captain Momma Papa Alien Artist Guru Maestro Savant Maven Mermaid
        Merman Angel Wrangler Officer King Queen Soldier Winner Coach Viking Elf Lioness Puma Warrior Ruler Chief
        Highroller Biker Gangster Princess Prince Jester Joker Pioneer Goddess Mayor Player Aardvark Alpaca Llama
        Badger Dolphin Unicorn Koala Coyote Falcon Goose Jackal Jaguar Magpie Panther Wizard Raven Seahorse Swan
        Bandit Heiress Prodigy Egghead Celeb Hotshot Superstar Aviator Magnate Bigwig Hero Daredevil Heroine Pirate
        Outlaw Pilgrim Settler Jewel Duke Baron Dame Lady Knight Admiral Deacon Diva Mystic Saint Sister Prophet Lotus
        Pharaoh Turtle Bunny Mogul Tycoon Empress Czar Butterfly Ladybug
        """);

    public static string ProfileName
    {
        get
        {
            if (Mine is { Name: not (Profile.NoName or "") } named)
                return named.Name;
            if (Stored.ProfileName == Profile.NoName)
                ResetProfileName();
            return Stored.ProfileName;
        }
    }

    public static int AvatarID => Unnamed?.AvatarId ?? StoredAvatarID;

    public static string PortraitID => Unnamed?.Portrait_ID ?? "";

    /// <summary>The id of the face that is stored on this device, whatever the server says.</summary>
    internal static int StoredAvatarID
    {
        get
        {
            if (Stored.ProfileAvatarId == -1)
                ResetProfileAvatar();
            return Stored.ProfileAvatarId;
        }
    }

    /// <summary>
    /// The dice for names and faces. They aren't the game's own dice, so that the moment of a server's reply can't
    /// change what a chest contains.
    /// </summary>
    internal static Random Dice => Random.Shared;

    static PlayerProperties Stored => App.Player.Properties;

    static Profile? Mine => LeaguesManager.DAO?.MyProfile;

    static Profile? Unnamed => Mine is { Name: Profile.NoName or "" } unnamed ? unnamed : null;

    public static string GetRandomProfileName() =>
        $"{Adjectives[Dice.Next(Adjectives.Count)]} {Nouns[Dice.Next(Nouns.Count)]}";

    public static int GetRandomAvatarID() => Dice.Next(MAX_AVATARS);

    public static void ResetProfileName() => Stored.ProfileName = GetRandomProfileName();

    static void ResetProfileAvatar() => Stored.ProfileAvatarId = GetRandomAvatarID();

    static string[] Words(string text) => text.Split([' ', '\r', '\n'], StringSplitOptions.RemoveEmptyEntries);
}
