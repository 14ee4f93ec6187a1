/*
 * Runs a whole game without a visible window, in which tests open one popup after another. The
 * constructor sets up the log, language, theme, features and managers in turn and then loads the
 * game scene; after that, Show opens a popup, Pass lets frames go by and Shot draws what stands.
 * Time moves only in Pass, which Show calls by itself. Whatever is logged above a note lands in
 * the caller's set of faults, under the name that Show last left in the field now.
 */
using System.Reflection;
using Glyphora.Client.Features;

namespace Glyphora.Client.Tests;

/// <summary>A level in which every popup of the game can be shown, with everything that popups lead to.</summary>
sealed class SampleLevel : IDisposable
{
    /// <summary>Few and long: nobody looks at the frames between two shots.</summary>
    const int FramesPerSecond = 20;

    readonly HeadlessHost host;
    readonly Stage stage;
    readonly ISet<string> faults;
    string now = "The level";

    /// <param name="size">Of the canvas's pixels, each way.</param>
    /// <param name="faults">Takes what goes wrong.</param>
    public SampleLevel(
        ISet<string> faults, string language = "en", Themes theme = Themes.Skeuomorphic, int height = 1920,
        float size = 1)
    {
        this.faults = faults;
        // A size of 1/3 and a height of 1440 give a picture of 360 by 480 pixels.
        host = new((int)(1080 * size), (int)(height * size)) { IsVisible = false };
        stage = new(host, new FixedDay(), seed: 1);
        // Hooked up before the features and scenes are, so what goes wrong while they load is
        // collected, too.
        Log.Written += (level, text, exception) =>
        {
            if (level != LogLevel.Note)
                faults.Add($"{now}: {text} {exception?.Message}");
        };

        Localization.Instance.CurrentLanguage = language;
        Localization.Instance.GameName = "Glyphora";
        Localization.Instance.SetLocalizedCurrency(
            App.GetBehavior().MetaGameBehavior.GetSpecialCurrencyLocalizationKey());
        Theme.Wear(UITheme.All.Single(known => known.ThemeType == theme).Skin);
        TrackingComponent.FinishInitializing();
        Feature.PlugIn([.. All.Features, .. Minigames.All.Features]);
        new SceneObject("Managers")
            .Add(new TZManagerLoader { Managers = [.. Managers.AtStart, .. Managers.AfterConsent] });
        StandIns.PutInPlace(); // so that every button shows
        Play(language);
    }

    static IWindowManager Windows => (IWindowManager?)MinigamesWindowManager.Instance ?? TZWindowManager.Instance!;

    public void Dispose()
    {
        host.Dispose();
        Directory.Delete(Stage.DataFolder, recursive: true); // a temporary one, as the game was given none
    }

    /// <summary>Asks for a popup as the game does, and waits until it stands.</summary>
    public SceneObject Show(Sample sample)
    {
        var type = sample.Type;
        // Set before anything of the popup runs, and kept until the next Show: what is logged
        // while it closes is still put down to it.
        now = sample.SetUp == null
            ? $"{type.Name} (if it has to be set up, it needs a sample, as in {nameof(ChestSamples)}.cs)"
            : type.Name;
        sample.Before?.Invoke();
        var popup = type == typeof(DynamicToolTip)
            ? UGUIDynamicPlacementManager.Instance!.PlaceGameObject<DynamicToolTip>()!
            : Ask(type);
        sample.SetUp?.Invoke(popup);
        Pass(sample.Seconds);
        return popup.Object;
    }

    public SkiaSharp.SKImage Shot() => stage.Screen.Shot(host.Size);

    public void Pass(double seconds)
    {
        // A started frame counts as a whole one: 0.5 seconds are 10 frames, 0.12 are 3, and 0 are
        // none.
        for (var frames = seconds * FramesPerSecond; frames > 0; frames--)
            stage.Frame(1.0 / FramesPerSecond);
    }

    Component Ask(Type popup)
    {
        try
        {
            // The popup's type is known only at run time, so the generic method is closed by
            // reflection. The lookup by name needs the interface to have just one such method.
            return (Component)typeof(IWindowManager).GetMethod(nameof(IWindowManager.ShowUGUIMonolith))!
                .MakeGenericMethod(popup).Invoke(Windows, [false])!;
        }
        catch (TargetInvocationException failure)
        {
            // Reflection wraps what the popup throws; this unwraps it and says which popup it was.
            throw new InvalidOperationException($"{now}: {failure.InnerException!.Message}", failure.InnerException);
        }
    }

    void Play(string language)
    {
        App.Player.Level = 12;
        PlayingLevel.SetLevel(GameplayMode.NormalProgression, new()
        {
            Word = "TIME",
            Answers = "IT|ME|TIE|MET|ITEM|TIME",
            Language = language,
            PlayerLevel = 12,
        });
        // The lobby is only registered, so that whatever leads there finds it.
        stage.Scenes.Add("LaunchScene", LobbyScene.Build);
        stage.Scenes.Add("Game", GameScene.Build);
        stage.Scenes.Load("Game", single: true);
        Pass(seconds: 2);
    }

    /// <summary>
    /// The clock stands still however many frames pass, so neither the day nor the machine's time
    /// zone changes a picture.
    /// </summary>
    sealed class FixedDay : TimeProvider
    {
        public override TimeZoneInfo LocalTimeZone => TimeZoneInfo.Utc;

        public override DateTimeOffset GetUtcNow() => new(Glyphora.Player.Options.UsualStart, default);
    }
}
