// Makes the picture at the top of the README anew, of the lobby and a level: dotnet run tests/Picture.cs
#:project Player/Player.csproj

// Native code couldn't read the game's JSON, and the server looks for its files in the folders above the program.
#:property PublishAot=false
#:property OutputPath=../build/picture/

using Glyphora.Engine;
using Glyphora.Player;
using SkiaSharp;

const int Width = 880, Height = 1100, Gap = 40, Corner = 48; // twice as large as a page shows it, for dense screens

using var picture = SKSurface.Create(new SKImageInfo(2 * Width + Gap, Height));
using var profile = new Profile(null);
using var session = new Session(new RealGame(), new("", null), profile.Folder);
var script = new Script(session, Console.Out);

script.Do(
    "given level 160", "given coins 1250", "given apples 148",
    """given klvpet_GOLDIE '{"level":9,"unlocked":true,"cards":41,"ftux_shown":true}'""",
    $"window {Width} {Height}", "lobby", "wait 2");
Show(x: 0);

script.Do("play 0");
Facts.Ask("missing", out var missing);
var words = ((IEnumerable<string>)missing!).Index().ToLookup(word => word.Index % 2 == 1, word => word.Item);
foreach (var word in words[true])
    script.Do($"sweep {word}", "wait 2");
script.Do("wait 2");
var kind = InputKind.Down;
foreach (var letter in Facts.Way("sweep", words[false].MaxBy(word => word.Length)!)!) // and the finger stays there
{
    session.Send(new(kind, session.Stage.Screen.ToPixels(letter), Session.Finger));
    session.Pass(0.2);
    kind = InputKind.Move;
}

Show(x: Width + Gap);
session.Errors.Judge();

using var image = picture.Snapshot();
using var data = image.Encode(SKEncodedImageFormat.Webp, quality: 88);
File.WriteAllBytes("tests/picture.webp", data.ToArray());

void Show(int x)
{
    using var shot = session.Stage.Screen.Shot(new(Width, Height));
    using var corners = new SKAutoCanvasRestore(picture.Canvas);
    picture.Canvas.ClipRoundRect(new(SKRect.Create(x, 0, Width, Height), Corner), antialias: true);
    picture.Canvas.DrawImage(shot, x, 0, SKSamplingOptions.Default);
}
