/*
 * Checks the arguments, claims the game's folder, loads the config, and then runs stages in one
 * window until none asks to start over. The claim comes before the config and the window and is
 * held until the end, so a second copy stops early. ComeWhenCalled runs as a routine of each stage
 * and answers the calls that arrive through the claim. The exit code is 2 for bad arguments, 1 for
 * a failure that is caught here, and 0 after a normal end or when the game is running already.
 */
using System.Collections;
using Glyphora.Client;
using Glyphora.Client.Features.Links;
using Glyphora.Debug;
using Glyphora.Engine;
using static System.Environment;

var link = args is [.., var last] && last.Contains("://") ? last : "";
// What is left is cut into pairs of name and value. In "--product x --offer" the last name has no
// partner and gets null, which the next check refuses. A repeated --offer keeps all its values.
var options = (link == "" ? args : args[..^1]).Chunk(2)
    .ToLookup(option => option[0], option => option.ElementAtOrDefault(1));
if (options.Any(option => option.Key is not ("--offer" or "--product") || option.Contains(null)))
{
    Console.Error.WriteLine("usage: [--product Nimbrel] [--offer everything] [--offer FILE] [LINK]");
    return 2;
}

if (options.FirstOrDefault(option => option.Contains("")) is { Key: var empty })
{
    Console.Error.WriteLine($"{empty} needs a value.");
    return 2;
}

var asked = options["--product"].LastOrDefault();
// Gives the enum's own spelling whatever the case of the argument, and null when no product was
// asked for.
var product =
    Enum.GetNames<GameNames>().FirstOrDefault(name => name.Equals(asked, StringComparison.OrdinalIgnoreCase));
if (asked != null && product == null)
{
    Console.Error.WriteLine($"There is no game \"{asked}\".");
    return 2;
}

if (options["--offer"].FirstOrDefault(tuning => !LocalServer.HasTuning(tuning!)) is { } missing)
{
    Console.Error.WriteLine($"There is no tuning \"{missing}\".");
    return 2;
}

var game = product == null ? AppLoader.BuiltProduct : WordApp.GetGameEnum(product);
var folder = Path.Combine(
    GetFolderPath(SpecialFolder.LocalApplicationData, SpecialFolderOption.DoNotVerify), $"{game}");
try
{
    using var claim = FolderClaim.Take(folder, patience: TimeSpan.FromSeconds(3), link);
    if (claim == null)
    {
        Console.Error.WriteLine($"{game} is running already.");
        return 0;
    }

    if (AppLoader.LoadConfig(game) == null)
    {
        // LogFile is hooked up to Log only further down, so this message is written to the file
        // directly.
        new LogFile(folder).Write(LogLevel.Error, AppLoader.CouldNotLoad(game), null);
        Console.Error.WriteLine(AppLoader.CouldNotLoad(game));
        return 1;
    }

    using var host = new DesktopHost($"{game}", placeFile: Path.Combine(folder, "window.txt"));
    host.SetIcon(side: 128, canvas => Product.Of(game).Emblem.Paint(canvas, new(64, 66), 51));
    Stage stage;
    // Each turn builds a new stage and wires it up before Boot.Start, while the window and the
    // claim are kept.
    do
    {
        stage = new(host);
        App.Game = game; // before anybody asks what the product is like
        Log.Written += new LogFile(folder).Write;
        Log.Written += TellPlayer;
        stage.RememberIn(folder);
        Stage.One<OtherApps>().FamilyFolder = Path.GetDirectoryName(folder);
        stage.Routines.Run(ComeWhenCalled(claim, host));
        Stage.One<LocalServer>().Arguments = [.. options["--offer"].SelectMany(tuning => new[] { "--offer", tuning! })];
        Boot.Include([.. Glyphora.Minigames.All.Features, new DebugFeature()]);
        Boot.Start(stage, product);
        host.Run(stage);
    }
    while (stage.StartsOver);

    return 0;
}
catch (NoWindowException problem)
{
    Console.Error.WriteLine(problem.Message);
    return 1;
}
catch (Exception failure) when (Stage.IsRunning)
{
    // Without a running stage the exception passes on uncaught. By now the window and the claim
    // have been disposed.
    Log.Error("The game has failed, and ends", failure);
    return 1;
}

static IEnumerator ComeWhenCalled(FolderClaim claim, DesktopHost host)
{
    while (!Stage.Current.IsQuitting) // in the last frame no call is answered: the copy that calls starts instead
    {
        foreach (var call in claim.HearCalls())
        {
            host.Raise();
            if (call.Link != "")
                DeeplinkPlugin.Open(call.Link, call.Id);
            claim.Forget(call);
        }

        yield return null;
    }
}

static void TellPlayer(LogLevel level, string text, Exception? exception)
{
    // Notes and lower levels stay out of the console, and of an exception only its message is
    // shown.
    if (level > LogLevel.Note)
        Console.Error.WriteLine(exception == null ? text : $"{text}: {exception.Message}");
}
