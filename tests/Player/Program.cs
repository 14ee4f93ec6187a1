using Glyphora.Player;

try
{
    var script = Options.Read(args).Script;
    using var text = script == "-" ? Console.In : File.OpenText(script);

    // The script's own options are its first command; those of the command line hold over them.
    var head = UpToFirstCommand(text);
    var own = Word.Split(head.LastOrDefault() ?? "") is [{ Text: "options" }, .. var words] ? words : [];
    var options = Options.Read([.. own.Select(word => word.Text), .. args]);
    var lines = (own.Count > 0 ? [.. head[..^1], ""] : head).Concat(Lines(text));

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

static IEnumerable<string> Lines(TextReader text)
{
    while (text.ReadLine() is { } line)
        yield return line;
}

static List<string> UpToFirstCommand(TextReader text)
{
    var head = new List<string>();
    foreach (var line in Lines(text))
    {
        head.Add(line);
        if (Word.Split(line).Count > 0)
            break;
    }

    return head;
}
