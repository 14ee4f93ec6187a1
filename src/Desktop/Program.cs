using Glyphora.Client;
using Glyphora.Engine;

try
{
    using var host = new DesktopHost("Glyphora");
    var stage = new Stage(host);
    stage.RememberIn(Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create),
        "Glyphora"));
    Boot.Start(stage);
    host.Run(stage);
    return 0;
}
catch (NoWindowException problem)
{
    Console.Error.WriteLine(problem.Message);
    return 1;
}
