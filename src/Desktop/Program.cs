using Glyphora.Desktop;
using Glyphora.Engine;

try
{
    using var host = new DesktopHost("Glyphora");
    var stage = new Stage(host);
    stage.Scenes.Add("First", FirstScene.Build);
    stage.Scenes.Load("First");
    host.Run(stage);
    return 0;
}
catch (NoWindowException problem)
{
    Console.Error.WriteLine(problem.Message);
    return 1;
}
