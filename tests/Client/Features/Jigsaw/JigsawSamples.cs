using Glyphora.Client.Features.Jigsaw;
using Glyphora.Client.Features.LiveEvents;

namespace Glyphora.Client.Tests;

sealed class JigsawSamples : IPopupSamples
{
    public IEnumerable<Sample> Samples =>
    [
        Sample.Of<JigsawEventPopup>(popup => popup.Init(Manager.ActivatedJigsawEvent!)) with { Before = Begin },
        Sample.Of<JigsawEventPopup>(popup => popup.Init(new JigsawEndedProgress(Progress, Run("giraffe", "wild")))),
        Sample.Of<JigsawCompletedPopup>(popup => popup.Init(Run("chipmunk", "autumn"), true)) with { Seconds = 6 },
        Sample.Of<GenericEventsPopup>() with { Before = Begin },
        Sample.Of<JigsawEventFTUXpopup>(PointAtCard) with { Before = Begin },
    ];

    static JigsawManager Manager => JigsawManager.Instance ?? new SceneObject("Jigsaw").Add<JigsawManager>();

    static JigsawProgress Progress
    {
        get
        {
            var progress = new JigsawProgress(1, 1, 6, 7, "", [], ftux: true) { Started = true };
            foreach (var piece in progress.PiecesProgress.Where(piece => piece.Key * 7 % 11 < 7).Select(p => p.Value))
                piece.Collected = piece.Revealed = true;
            return progress;
        }
    }

    /// <summary>A jigsaw of 42 pieces whose picture has arrived.</summary>
    public static JigsawEventData Run(string name, string theme)
    {
        var picture = Assets.Find(Assets.In("content/jigsaw").First(file => file.Contains(name)))!;
        Directory.CreateDirectory(ImageRequest.StorageImgPath);
        File.Copy(picture, Path.Combine(ImageRequest.StorageImgPath, $"{name}.jpg"), overwrite: true);
        return new()
        {
            EventId = 1, Status = "RUNNING", EndDateTime = JigsawManager.CurrentTime.AddHours(99.5), Row = 6,
            Column = 7, ImageLink = $"/files/{name}.jpg", Theme = $"jigsaw_theme_{theme}",
            Title = $"jigsaw_title_{name}", FunFacts = $"jigsaw_fact_{name}",
        };
    }

    static void Begin()
    {
        App.Player.Level = 30;
        Stage.Settings.SetString(JigsawManager.PLAYERPREFS_JIGSAW_EVENT, Json.Write(Run("peacock", "garden")));
        Stage.Settings.SetString(JigsawManager.PLAYERPREFS_JIGSAW_PROGRESS, Json.Write(Progress));
        Manager.Load();
    }

    static void PointAtCard(JigsawEventFTUXpopup tip)
    {
        tip.FtuxStep = 2;
        new Ui(tip.Object).Card(list => Manager.GetEventListPopupCard(list));
    }
}
