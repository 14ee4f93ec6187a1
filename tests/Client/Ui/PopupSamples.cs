/*
 * Builds a running level on a headless host and shows popups in it by name, so that a caller can
 * take pictures and gather faults. The constructor sets language, theme and the kept managers
 * before Play loads the game scene, since the popups need all of these. Show then opens one popup,
 * runs the matching set-ups from Known and lets a second pass; Shot draws what stands. Messages
 * logged on the way go into the caller's set, marked with the popup being shown.
 */
using Glyphora.Client.Features.DailyChest;

namespace Glyphora.Client.Tests;

/// <summary>A level in which every popup of the game can be shown, with everything that popups lead to.</summary>
sealed class PopupSamples : IDisposable
{
    /// <summary>
    /// How popups are set up if what they show comes from whoever asks for them. The last message is the one that
    /// stays, but the texts of all are looked for.
    /// </summary>
    static readonly Action<Component>[] Known =
    [
        For<LevelCompletePopup>(popup =>
        {
            // A level is counted before the effects run, and the effects are skipped so that the
            // popup stands in its final state.
            TZDailyChestRewardManager.Instance.CountLevel();
            popup.ShowWithEffects(skip: true);
        }),
        For<TZDailyChestRewardPopup>(popup => popup.Setup(
            new(App.GetGameEcon().DCRChestEcon[2], Before: 14, After: 15, GiftReveal.ShowCollected(Treasure)),
            skip: true, then: () => { })),
        For<TZGiftRewardPopup>(popup => popup.Setup(GiftRewardSource.DailyBonusRegular)),
        For<TZMessagePopup>(popup => popup.SetupPurchaseFail()),
        For<TZMessagePopup>(popup => popup.SetupInternetRequired()),
        For<TZMessageFlyout>(popup => popup.SetupMessage(
            string.Format(Localization.Localize("member_no_longer_co_leader"), "Willow"))),
        For<TZMessageFlyout>(popup => popup.SetupMessage(
            string.Format(Localization.Localize("member_promoted_co_leader"), "Willow"))),
        For<FTUXFeatureWindow>(window => window.Setup(
            Localization.Localize("interaction_ftux_pick"), Localization.Localize("gotit_upper"), [])),
        For<FTUXFeatureWindow>(window => window.Setup(
            Localization.Localize("interaction_ftux_shufflehint"), Localization.Localize("gotit_upper"), [Bulb])),
        For<DynamicToolTip>(tip => tip.ShowToolTip(Bulb, Localization.Localize("dictionary_locked_tooltip"))),
    ];

    readonly HeadlessHost host;
    readonly Stage stage;
    readonly ISet<string> faults;
    /// <summary>
    /// Names what is being shown, for the fault texts. Until the first Show it stands for the
    /// set-up of the level itself.
    /// </summary>
    string now = "The level";

    /// <param name="size">Of the canvas's pixels, each way.</param>
    /// <param name="faults">Takes what goes wrong.</param>
    public PopupSamples(
        ISet<string> faults, string language = "en", Themes theme = Themes.Skeuomorphic, int height = 1920,
        float size = 1)
    {
        // A set holds equal texts once, so a message that returns each frame becomes one fault per
        // popup.
        this.faults = faults;
        // The canvas is 1080 wide at size 1; a size of 0.5 with the usual height gives 540 by 960.
        host = new((int)(1080 * size), (int)(height * size));
        stage = new(host, seed: 1);
        // The level of the message is not looked at: whatever is logged counts as a fault.
        Log.Written += (level, text, exception) => faults.Add($"{now}: {text} {exception?.Message}");

        Localization.Instance.CurrentLanguage = language;
        Localization.Instance.GameName = "Glyphora";
        Localization.Instance.SetLocalizedCurrency(
            App.GetBehavior().MetaGameBehavior.GetSpecialCurrencyLocalizationKey());
        // Throws unless exactly one known theme has this type.
        Theme.Wear(UITheme.All.Single(known => known.ThemeType == theme).Skin);
        Keep<TZAudioController>();
        Keep<GameMaskOverlay>();
        Keep<ScreenOverlay>();
        Keep<UGUIDynamicPlacementManager>();
        new StandIns().PutInPlace(); // so that every button shows
        Play(language);
    }

    /// <summary>The names of all popups.</summary>
    public static IReadOnlyList<string> Paths =>
    [
        .. typeof(Popup).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(Popup)) && !type.IsAbstract)
            .Select(type => type.Name),
        nameof(DynamicToolTip),
    ];

    static GiftReward[] Treasure =>
        [new(GiftRewardType.COINS, 250), new(GiftRewardType.GOLDEN_CURRENCY, 15), new(GiftRewardType.HINTS_A, 2)];

    /// <summary>
    /// Asked for anew at each use, because MainController exists only once the game scene runs. The
    /// lambdas in Known therefore read it when they run, not when the list is built.
    /// </summary>
    static SceneObject Bulb => MainController.Instance!.HintButtonRoot!;

    public void Dispose() => host.Dispose();

    /// <summary>Asks for a popup as the game does, and waits until it stands.</summary>
    public SceneObject Show(string path)
    {
        // Set before the popup is made, so that faults from its creation already carry its name.
        now = path;
        // Takes the part after the last slash, so both "TZMenuPopup" and "Some/TZMenuPopup" find
        // the type. An unknown or doubled name throws.
        var type = typeof(Popup).Assembly.GetTypes().Single(type => type.Name == path.Split('/')[^1]);
        // The type is known only at run time, so the generic method is closed over it by
        // reflection. Its one argument has to be given here, and an exception from inside arrives
        // wrapped in a TargetInvocationException. The tooltip comes from another manager and goes
        // its own way.
        var popup = type == typeof(DynamicToolTip)
            ? UGUIDynamicPlacementManager.Instance!.PlaceGameObject<DynamicToolTip>()!
            : (Component)typeof(IWindowManager).GetMethod(nameof(IWindowManager.ShowUGUIMonolith))!
                .MakeGenericMethod(type).Invoke(TZWindowManager.Instance, [false])!;
        // Offers the popup to every set-up; those made for another type do nothing, and several
        // for one type run in the order of the list.
        foreach (var setUp in Known)
            setUp(popup);
        Pass(seconds: 1);
        return popup.Object;
    }

    public SkiaSharp.SKImage Shot() => stage.Screen.Shot(host.Size);

    public void Pass(double seconds)
    {
        // A started frame counts as a whole one: 0.02 seconds are 1.2 frames, so two are run. Zero
        // or less runs none.
        for (var frames = seconds * 60; frames > 0; frames--)
            stage.Frame(1 / 60.0);
    }

    /// <summary>
    /// Puts a component on an object named after its type and hands it to the scenes to keep, so
    /// that it is still there after Play loads the game scene alone.
    /// </summary>
    void Keep<T>() where T : Component, new() => stage.Scenes.Keep(new SceneObject(typeof(T).Name).Add<T>().Object);

    /// <summary>
    /// The level must be set before the scene is loaded, as the scene is built from it. LaunchScene
    /// is registered but not loaded, for what leads back to the lobby.
    /// </summary>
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
        stage.Scenes.Add("LaunchScene", LobbyScene.Build);
        stage.Scenes.Add("Game", GameScene.Build);
        stage.Scenes.Load("Game", single: true);
        Pass(seconds: 2);
    }

    /// <summary>
    /// Wraps a set-up for one type as one for any component, so that set-ups of different types fit
    /// into one array.
    /// </summary>
    static Action<Component> For<T>(Action<T> setUp) where T : Component => popup =>
    {
        if (popup is T known)
            setUp(known);
    };
}
