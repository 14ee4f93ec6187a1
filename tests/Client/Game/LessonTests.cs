namespace Glyphora.Client.Tests;

/// <summary>The hand that teaches the first words.</summary>
public sealed class LessonTests : BoardFixture
{
    float HandAlpha =>
        Stage.Scenes.Find<FTUXDemoWindow>()?.Object.FindChild("Hand")?.Get<Group>()?.Alpha ?? 0;

    [Fact]
    public void The_hand_makes_room_while_the_player_sweeps()
    {
        Play("CAT", "AT|CAT", playerLevel: 1);
        Until(() => HandAlpha == 1);

        var letter = Stage.Screen.ToPixels(Facts.Way("sweep", "A")!.Single());
        Stage.Input.Add(new(InputKind.Down, letter, 1));
        Seconds(1.5);
        Assert.Equal(0, HandAlpha);

        Stage.Input.Add(new(InputKind.Up, letter, 1)); // is no word, so that the lesson goes on
        Until(() => HandAlpha == 1);
        Sweep("AT");
        Until(() => HandAlpha == 1);
        Sweep("CAT");
        Until(() => Stage.Scenes.Find<LevelCompletePopup>() != null);
        Assert.Empty(Errors);
    }
}
