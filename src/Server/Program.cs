using Glyphora.Server;

if (Arguments.Read(args) is not { } arguments)
{
    Console.Error.WriteLine(Arguments.Help);
    return 2;
}

await using var server = await GameServer.Start(arguments);
Console.WriteLine($"Listening on {server.Address}");

if (arguments.WithParent)
    _ = server.StopWhenInputEnds(Console.OpenStandardInput());
await server.Stopped;
return 0;
