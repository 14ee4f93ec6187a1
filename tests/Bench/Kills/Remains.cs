using System.Security.Cryptography;
using Glyphora.Engine;
using Glyphora.Player;

namespace Glyphora.Bench;

/// <summary>What a player has left at one moment, and what they have when they come back to it.</summary>
sealed class Remains : IDisposable
{
    readonly DiskCopy disk;
    readonly RealGame game;
    readonly Session session;
    readonly string script;
    readonly Remains? other;

    /// <param name="other">What the same player had left earlier, to stand in for somebody else.</param>
    public Remains(Session played, RealGame game, string profile, string script, Remains? other)
    {
        disk = new(profile);
        this.game = game.Twin();
        this.script = script;
        this.other = other;
        session = played.Twin(this.game, disk.Folder);
        session.Arrange(() => Stage.Current.Dice = new FrameDice(Stage.Current));
        Estate = new(() => Return(Way.All[0], ""));
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        foreach (var file in Directory.GetFiles(disk.Folder, "*", SearchOption.AllDirectories).Order())
        {
            if (Path.GetExtension(file) is ".json" or ".db")
                hash.AppendData(File.ReadAllBytes(file));
        }

        Content = Convert.ToHexString(hash.GetHashAndReset());
    }

    /// <summary>A hash of what is stored: the same for two moments between which nothing was.</summary>
    public string Content { get; }

    /// <summary>What the player has who simply starts again.</summary>
    public Lazy<Estate> Estate { get; }

    /// <summary>
    /// What the player has who comes back by this way, once they have taken all that was waiting, and played a level:
    /// some prizes come after one.
    /// </summary>
    /// <param name="atEase">Whether nothing is amiss on the way.</param>
    public Estate Return(Way way, string form, bool atEase = false)
    {
        using var copy = new Profile(null);
        disk.PutBack(copy.Folder);
        var back = session.Twin(game.Twin(), copy.Folder);
        try
        {
            back.Serve(true); // whoever was cut off is online again
            var player = new Comer(back, script, form, game.Offered, other);
            player.LeaveOutGifts();
            if (atEase)
                way.GoAtEase(player);
            else
                way.Go(player);
            return player.PlayOn();
        }
        finally
        {
            back.Kill();
        }
    }

    /// <summary>
    /// Puts this on the machine of a session that is about to start, as the game of another player. What they bought
    /// stays away: it belongs to whoever plays on the machine that paid.
    /// </summary>
    public void LeaveTo(Session newcomer)
    {
        if (!Directory.Exists(session.DeviceFolder))
            return; // they hadn't started yet

        Directory.CreateDirectory(newcomer.DeviceFolder);
        foreach (var file in new[] { "settings.json", "secrets.json" })
            File.Copy(Path.Combine(session.DeviceFolder, file), Path.Combine(newcomer.DeviceFolder, file));
        newcomer.Give("player_uuid", Guid.NewGuid().ToString("N"));
        newcomer.Give("player_id", Client.Player.NoId);
    }

    public void Dispose() => disk.Dispose();
}
