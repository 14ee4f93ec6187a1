using System.Collections;

namespace Glyphora.Client.Features.Meanings.Spare;

/// <summary>
/// Shows the meaning of a word for some seconds, or until the player touches the screen. Glyphora shows the simple <see
/// cref="DisplayWordDefinition"/> instead.
/// </summary>
public sealed class FlyoutDefinition : DisplayWordDefinition
{
    const float TimeToDisplayDefinition = 5, TimeToDisplayMessage = 2.5f;

    float timeLeft = TimeToDisplayDefinition;
    Sequence? hiding;

    protected override bool IsDismissed => timeLeft <= 0 || Stage.Input.Pointer.IsDown;

    public override void OpenButLoad(string word)
    {
        if (SetUp())
            base.OpenButLoad(word);
    }

    public override void Init(Definition definition)
    {
        if (SetUp())
            base.Init(definition);
    }

    public void ShowFTUXMessage() => Say(ExtraWord.DefinitionTip);

    public override void Close() => hiding ??= Notice.Sequence()
        .Append(Notice.Fade(1, 0.1f))
        .Append(Notice.Fade(0, 0.3f))
        .Then(base.Close);

    protected override void OnStart() => Notice.Fade(1, 0.3f, from: 0);

    protected override void OnUpdate()
    {
        timeLeft -= Stage.Clock.Delta;
        base.OnUpdate();
    }

    /// <returns>False without a network. A message says so instead.</returns>
    bool SetUp()
    {
        if (hiding != null)
            Notice.Fade(1, 0.1f);
        hiding?.Stop();
        hiding = null;
        timeLeft = TimeToDisplayDefinition;
        if (!NetworkConnectivityPinger.Connected)
            Say(Texts.Say("internet_required_upper", "INTERNET REQUIRED"));
        return NetworkConnectivityPinger.Connected;
    }

    void Say(string message)
    {
        View.Show("", "", message);
        timeLeft = TimeToDisplayMessage;
    }
}

/// <summary>Whenever its object is shown, lets it fade away after some time.</summary>
public sealed class DefinitionDisplay : Component
{
    public float WaitTime { get; init; } = 2;

    public float FadeTime { get; init; } = 0.5f;

    protected override void OnEnable() => Run(Display());

    IEnumerator Display()
    {
        Object.GetOrAdd<Group>().Alpha = 1;
        yield return Wait.Seconds(WaitTime);
        yield return Object.Fade(0, FadeTime);
        Object.IsOn = false;
    }
}
