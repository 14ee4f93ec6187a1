using Glyphora.Client.Painters;

namespace Glyphora.Client.Features.Clubs;

/// <summary>What a tier is made of, from the highest down.</summary>
public enum Metal { Master, Diamond, Platinum, Gold, Silver, Bronze }

/// <summary>Names the faces of players, the shields of clubs and the crests of tiers. They show as any picture.</summary>
public static class ClubArt
{
    public const int Avatars = 31, Emblems = 24;

    /// <summary>The last face has a golden rim, and has to be won.</summary>
    public const int GoldRimmedAvatar = Avatars - 1;

    public static string Avatar(int id) => $"avatar/{id}";

    public static string Emblem(int id) => $"emblem/{id}";

    public static string Crest(Metal metal) => $"crest/{metal}";

    internal static void Register()
    {
        foreach (var id in Enumerable.Range(0, Avatars))
            Pictures.Mount(Avatar(id), (canvas, face) => FaceDisc.Paint(canvas, face, id));
        foreach (var id in Enumerable.Range(0, Emblems))
            Pictures.Add(Emblem(id), canvas => Shield.Paint(canvas, id));
        foreach (var metal in Enum.GetValues<Metal>())
            Pictures.Add(Crest(metal), canvas => TierCrest.Paint(canvas, metal));
    }
}
