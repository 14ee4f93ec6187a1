using Glyphora.Player;

try
{
    var options = Options.Read(args);
    var lines = options.Script == "-" ? ReadInput() : File.ReadLines(options.Script);
    Environment.SetEnvironmentVariable("LC_ALL", options.Language ?? "en"); // what the game takes for the device's
    using var profile = new Profile(options.Profile);
    using var session = new Session(new RealGame(), options, profile.Folder);
    new Script(session, Console.Out).Run(lines, options.Script);
    return 0;
}
catch (Exception exception) when (exception is Failure or FormatException or IOException)
{
    Console.Error.WriteLine(exception.Message);
    if (exception is FormatException)
        Console.Error.WriteLine(Options.Usage);
    return 1;
}

static IEnumerable<string> ReadInput()
{
    while (Console.ReadLine() is { } line)
        yield return line;
}
