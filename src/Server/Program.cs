using System.Net.Sockets;
using System.Runtime.InteropServices;
using System.Text;
using Glyphora.Server;
using Microsoft.Data.Sqlite;

if (Array.IndexOf(args, "") is > 0 and var empty)
{
    Console.Error.WriteLine($"{args[empty - 1]} needs a value.");
    return 2;
}

if (Arguments.Read(args) is not { } arguments)
{
    Console.Error.WriteLine(Arguments.Help);
    return 2;
}

if (!arguments.WithParent && arguments.Tunings.FirstOrDefault(tuning => !Path.Exists(tuning)) is { } missing)
{
    Console.Error.WriteLine($"There is no tuning \"{missing}\".");
    return 2;
}

if (arguments.WithParent)
    Console.OutputEncoding = Encoding.UTF8; // the game reads it so; a Windows console would lose most letters

try
{
    var end = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
    using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);
    using var terminated = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);
    void End(PosixSignalContext signal) => signal.Cancel = end.TrySetResult();

    await using var server = await GameServer.Start(arguments, TimeProvider.System, Console.Error.WriteLine);
    Console.WriteLine($"Listening on {server.Address}");

    // The game that has started this server holds the other end of its input. However the game ends, the input ends
    // with it.
    await (arguments.WithParent
        ? Task.WhenAny(end.Task, Task.Run(() => Console.OpenStandardInput().CopyTo(Stream.Null)))
        : end.Task);
    return 0;
}
catch (SocketException problem) // a port below 1024 may be the administrator's, and an address another machine's
{
    Console.Error.WriteLine(
        $"The game server can't listen on port {arguments.Port} of {arguments.Address}: {problem.Message}");
    return 1;
}
catch (Exception problem) when (problem is IOException or UnauthorizedAccessException or SqliteException)
{
    Console.Error.WriteLine($"The game server can't start: {problem.Message}");
    return 1;
}
