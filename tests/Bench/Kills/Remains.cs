using System.Security.Cryptography;
using Glyphora.Client;
using Glyphora.Client.Features.Goals;
using Glyphora.Engine;
using Glyphora.Player;

namespace Glyphora.Bench;

/// <summary>What a kill leaves at one moment, and what a player has who comes back to it.</summary>
sealed class Remains : IDisposable
{
    readonly DiskCopy disk;
    readonly Session session;
    readonly Lazy<Estate> estate;

    public Remains(Session played, RealGame game, string profile)
    {
        disk = new(profile);
        session = played.Twin(game.Twin(), disk.Folder);
        session.Arrange(() => Stage.Current.Dice = new FrameDice(Stage.Current));
        estate = new(ComeBack);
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

    /// <summary>
    /// What the player has once they have taken all that was waiting, and played a level: some prizes come after one.
    /// </summary>
    public Estate Estate => estate.Value;

    public void Dispose() => disk.Dispose();

    Estate ComeBack()
    {
        session.Start();
        var estate = Product.Current.HasWords ? PlayOn() : PlayPictures();
        session.Kill();
        return estate;
    }

    Estate PlayPictures()
    {
        new PictureBot(session).Play(levels: 0);
        return Estate.Now;
    }

    Estate PlayOn()
    {
        var solver = new Solver(session, isCalm: true);
        solver.Play(levels: 0);

        // Goals that are reached by now pay here. After that none can be reached, so that the level that follows pays
        // for no goal.
        foreach (var goal in TZChallengeController.Instance?.TaskList ?? [])
        {
            TZChallengeController.Instance!.TryCompleteChallenge(goal.Subject);
            goal.Target = int.MaxValue;
        }

        solver.Play(1);
        solver.GoHome();
        return Estate.Now;
    }
}
