using Glyphora.Server;
using Microsoft.Data.Sqlite;

if (Arguments.Read(args) is not { } arguments)
{
    Console.Error.WriteLine(Arguments.Help);
    return 2;
}

try
{
    await using var server = await GameServer.Start(arguments);
    Console.WriteLine($"Listening on {server.Address}");

    if (arguments.WithParent)
        _ = server.StopWhenInputEnds(Console.OpenStandardInput());
    await server.Stopped;
    return 0;
}
catch (Exception problem) when (problem is IOException or UnauthorizedAccessException or SqliteException)
{
    Console.Error.WriteLine($"The game server can't start: {problem.Message}");
    return 1;
}
