using System.Collections;

namespace Glyphora.Client;

/// <summary>
/// Shows the splash while the game starts: the maker's sign, then the game's name above a bar and a tip. When the bar
/// is a quarter full, the first scene may be loaded; when the splash is over, it is shown.
/// </summary>
public sealed class SplashScreenController : MonoSingleton<SplashScreenController>
{
    const float CompanyLogoTime = 1;
    const float LoadDuration = 1.5f;
    const float SceneMayLoad = 0.25f;

    // At the end, the bar drops out while the name rises to its place in the lobby.
    const float DropTime = 0.275f;
    const float RiseTime = 0.45f;
    const float EndingTime = 0.49f;
    const float Drop = 250;

    // Before that, the name stands a little lower and smaller, still clear of the tree.
    const float NameDrop = 40;
    const float NameScale = 0.9f;

    Action? afterMakersSign;

    /// <summary>Whether the bar still has to fill.</summary>
    public bool IsLoading { get; private set; }

    public required SceneObject CompanyLogoScreen { get; init; }
    public required SceneObject GameLogoScreen { get; init; }
    public required SceneObject GameLogo { get; init; }

    /// <summary>The bar with its number.</summary>
    public required SceneObject Progress { get; init; }

    public required ProgressBar LoadProgressBar { get; init; }
    public required Label LoadProgressText { get; init; }
    public required SceneObject Tip { get; init; }
    public required Label TipText { get; init; }

    /// <summary>
    /// Calls back as soon as the player can be asked something: now, or when the maker's sign has gone.
    /// </summary>
    public void AfterMakersSign(Action action)
    {
        if (CompanyLogoScreen.IsOn)
            afterMakersSign += action;
        else
            action();
    }

    protected override void InitMonoSingleton()
    {
        GameLogo.Y -= NameDrop;
        GameLogo.Scale = new(NameScale);
        CompanyLogoScreen.IsOn = true;
        GameLogoScreen.IsOn = Progress.IsOn = Tip.IsOn = false;
    }

    /// <summary>Starts the splash. The first scene may be loaded beside it.</summary>
    protected override void OnStart()
    {
        Bus.Post(this, Notifications.UnlockSceneLoading);
        Bootstrapper.Instance?.OnSplashStarted();
        TZLaunchSceneManager.ShowIntroAnimation = Bootstrapper.Instance?.GoesStraightIntoGame != true;
        Run(Play());
    }

    IEnumerator Play()
    {
        IsLoading = true;
        var signHasBeenSeen = Wait.Seconds(CompanyLogoTime);
        yield return Wait.EndOfFrame;
        GameLogoScreen.IsOn = true; // below the maker's sign, which hides how long it takes to paint
        if (Product.Current.HasWords)
            KLVDataParser.Instance.Initialize(); // nobody waits for them now
        yield return signHasBeenSeen;

        CompanyLogoScreen.IsOn = false;
        afterMakersSign?.Invoke();
        yield return FillBar();
        IsLoading = false;

        if (Bootstrapper.Instance?.GoesStraightIntoGame != true)
            yield return Leave();
        Bus.Post(this, Notifications.OnSplashLoadingComplete);
    }

    IEnumerator FillBar()
    {
        var meta = App.GetBehavior().MetaGameBehavior;
        string[] tips = [meta.FirstTip, .. Feature.Plugged.SelectMany(feature => feature.Tips)];
        TipText.Text = tips[Stage.Dice.Next(tips.Length)];
        Tip.IsOn = meta.GetCurrentLanguage() == "en";
        Progress.IsOn = true;

        yield return Fill(SceneMayLoad);
        Bus.Post(this, Notifications.OnSplashLoadingProgress25);
        yield return Fill(1);
    }

    Tween Fill(float to) => Object.Animate(LoadProgressBar.Fill, to, LoadDuration * (to - LoadProgressBar.Fill), part =>
    {
        LoadProgressBar.Fill = part;
        LoadProgressText.Text = $"{(int)(part * 100)}%";
    });

    IEnumerator Leave()
    {
        foreach (var part in new[] { Progress, Tip })
        {
            part.Rise(by: -Drop, DropTime, Ease.InBack);
            part.Fade(to: 0, DropTime);
        }

        GameLogo.Rise(by: NameDrop, RiseTime, Ease.InBack);
        GameLogo.Grow(to: 1, DropTime, Ease.OutCirc);
        yield return Wait.Seconds(EndingTime);
    }
}
