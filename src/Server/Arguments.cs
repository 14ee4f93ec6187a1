/*
 * Turns the server's command line into a record of settings, and finds the files that it uses by
 * default. Read starts from the defaults and passes each option with its value to With, which
 * returns a changed copy, or null to make Read give up. The default tunings, files and
 * definitions, and the value of --offer, are looked up with FindAsset, which searches from the
 * program's folder upwards.
 */
using System.Net;
using static System.Environment;

namespace Glyphora.Server;

public sealed record Arguments
{
    public static readonly string Help = $"""
        Glyphora's game server for one machine.

          --port NUMBER        where to listen; 0 takes any free port (5080)
          --address ADDRESS    which network to listen on (127.0.0.1: this machine only)
          --data FOLDER        where the players' records are kept, and in "outbox" the mail that you have to send on
                               ({UsualData})
          --offer TUNING       lay this over the shipped tuning: "everything", a folder or a file; may be repeated
          --files FOLDER       pictures and bundles to hand out under /files/
          --definitions FILE   what words mean
          --with-parent        end when standard input ends
        """;

    /// <summary>
    /// DoNotVerify gives the path even if the folder doesn't exist yet, so nobody may rely on
    /// finding it there.
    /// </summary>
    static string UsualData => Path.Combine(
        GetFolderPath(SpecialFolder.LocalApplicationData, SpecialFolderOption.DoNotVerify), "Glyphora", "server");

    public int Port { get; init; } = 5080;
    public IPAddress Address { get; init; } = IPAddress.Loopback;
    public string Data { get; init; } = UsualData;
    public string[] Tunings { get; init; } = [FindTuning("shipped")];
    public string Files { get; init; } = FindAsset("content");
    public string Definitions { get; init; } = FindAsset("definitions/words.txt");
    public bool WithParent { get; init; }

    /// <summary>What a command line says; null when it can't be understood.</summary>
    public static Arguments? Read(string[] args)
    {
        Arguments? arguments = new();
        // An option with a value uses up two items, since args[i] is read before ++i moves on: in
        // "--port 0 --with-parent" the loop stops at --port and then at --with-parent. A last
        // option that lacks its value gives null, which ends the loop.
        for (var i = 0; i < args.Length && arguments != null; i++)
            arguments = args[i] == "--with-parent" ? arguments with { WithParent = true }
                : i + 1 < args.Length ? arguments.With(args[i], args[++i])
                : null;
        return arguments;
    }

    /// <summary>
    /// The game's own tunings go by their names, as "everything" or "shipped/store.json". Anything else is a path.
    /// </summary>
    public static string FindTuning(string name) =>
        Path.Combine(FindAsset("game/server"), name) is var own && Path.Exists(own) ? own : name;

    /// <summary>
    /// Looks beside the program, then in the folders above it: there a developer has the files they write in assets,
    /// and those made of them in build/assets.
    /// </summary>
    internal static string FindAsset(string name)
    {
        // The nearest folder wins, and within a folder assets comes before build/assets.
        // GetDirectoryName returns null for the root, which ends the search.
        for (var folder = AppContext.BaseDirectory; folder != null; folder = Path.GetDirectoryName(folder))
        {
            foreach (var assets in new[] { "assets", "build/assets" })
            {
                if (Path.Combine(folder, assets, name) is var path && Path.Exists(path))
                    return path;
            }
        }

        // Nothing was found. The caller still gets a path, not null, so a missing file shows only
        // when it is used.
        return Path.Combine(AppContext.BaseDirectory, "assets", name);
    }

    /// <summary>
    /// A value that can't be parsed falls through to the last case, just as an unknown name does; a
    /// port has to fit 0 to 65535. --offer adds to the end of Tunings, so the shipped tuning stays
    /// first and repeated offers keep their order.
    /// </summary>
    Arguments? With(string name, string value) => name switch
    {
        "--port" when ushort.TryParse(value, out var port) => this with { Port = port },
        "--address" when IPAddress.TryParse(value, out var address) => this with { Address = address },
        "--data" => this with { Data = value },
        "--offer" => this with { Tunings = [.. Tunings, FindTuning(value)] },
        "--files" => this with { Files = value },
        "--definitions" => this with { Definitions = value },
        _ => null,
    };
}
