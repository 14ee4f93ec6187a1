using Glyphora.Client.Painters;

namespace Glyphora.Client.Features.Clubs;

/// <summary>The metals of the clubs' tiers, from the highest down.</summary>
public enum Metal { Master, Diamond, Platinum, Gold, Silver, Bronze }

/// <summary>Names the pictures of players' faces, clubs' shields and tiers' crests.</summary>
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
        Pictures.Add("clubs/fund", canvas => CoinPile.Paint(canvas, Theme.Look, new(256, 480), width: 400, step: 5));
        Pictures.Add("clubs/members", canvas =>
        {
            foreach (var (id, x, y, size) in new[] { (1, 150, 170, 270), (3, 362, 170, 270), (0, 256, 330, 330) })
                Theme.Look.Pictures.Show(canvas, Avatar(id), new(x, y), size);
        });
        foreach (var id in Enumerable.Range(0, Avatars))
            Pictures.Mount(Avatar(id), (canvas, face) => FaceDisc.Paint(canvas, face, id));
        foreach (var id in Enumerable.Range(0, Emblems))
            Pictures.Add(Emblem(id), canvas => Shield.Paint(canvas, id));
        foreach (var metal in Enum.GetValues<Metal>())
            Pictures.Add(Crest(metal), canvas => TierCrest.Paint(canvas, metal));
    }
}
