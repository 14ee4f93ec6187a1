using System.Collections;

namespace Glyphora.Client.Features.Meanings;

/// <summary>A meaning that leaves by itself, or at any touch. Glyphora shows the plain one.</summary>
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

    /// <returns>False without a network: then it says that instead.</returns>
    bool SetUp()
    {
        if (hiding != null)
            Notice.Fade(1, 0.1f);
        hiding?.Stop();
        (hiding, timeLeft) = (null, TimeToDisplayDefinition);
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

/// <summary>Each time its object is shown, it lets it stand for a while and then fade away.</summary>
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
