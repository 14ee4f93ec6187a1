namespace Glyphora.Client.Features.Meanings;

/// <summary>Shows the meaning of a word above the level, until the player touches something else.</summary>
public class DisplayWordDefinition : Popup
{
    public const string FailureMessage = "Oops! We're having trouble finding this definition.";

    string awaited = "";

    /// <summary>Whether the popup is still open, and not about to close.</summary>
    public bool IsWanted => !IsDestroyed && Get<VLMWindow>() is not { IsClosing: true };

    protected SceneObject Notice { get; private set; } = null!;

    protected MeaningView View { get; private set; } = null!;

    /// <summary>Whether the popup should close, because the player touches something beside it.</summary>
    protected virtual bool IsDismissed => Stage.Input.Pointer is { IsDown: true } pointer &&
        !Notice.Covers(pointer.At) && pointer.Over?.FindAbove<DisplayWordDefinition>() != this;

    public override void Build(Ui ui)
    {
        ui.Flyout(out var notice, flow => View = MeaningView.Add(flow));
        Notice = notice;
        notice.Add(new Sheet(default) { IsTouchable = true });
        var close = new SceneObject("Close", notice) { Anchor = new(1, 1), Position = new(-16), Size = new(96) };
        close.Add(new LayoutItem { IsIgnored = true });
        close.Add(new CloseButton { IsSilent = true }).Clicked += Close;
    }

    /// <summary>Shows the word while its meaning is still loading.</summary>
    public virtual void OpenButLoad(string word) => View.ShowLoading(awaited = word);

    public virtual void Init(Definition definition) => View.Show(definition.Word, definition.Category, definition.Text);

    public virtual void OnFailure() => View.Show(awaited, "ERROR", FailureMessage);

    public override void Close()
    {
        TZDefinitionManager.Instance.StopWaitingForRequest(this);
        base.Close();
    }

    protected override void OnEnable() => Stage.Input.HearOnce(); // or a double click would open and close it

    protected override void OnStart() => Notice.MoveY(Notice.Y, 0.3f, Ease.OutBack, from: Notice.Y + 200);

    protected override void OnUpdate()
    {
        if (IsDismissed && IsWanted)
            Close();
    }

    protected override void OnDisable() => TZDefinitionManager.Instance.StopWaitingForRequest(this);
}

/// <summary>
/// Shows the meaning of a word that the player hasn't found yet. They pay for it when it has arrived.
/// </summary>
public sealed class RevealWordDefinition : DisplayWordDefinition
{
    /// <summary>Beside the balances, so that the board stays free.</summary>
    const float Top = -32;

    public override void Build(Ui ui)
    {
        base.Build(ui);
        Notice.Y = Top;
    }

    public override void OpenButLoad(string word) => View.ShowLoading(Hidden(word));

    public override void Init(Definition definition)
    {
        if (RevealDefinitionUiController.Instance?.Charge() != true)
        {
            OnFailure();
            return;
        }

        View.Show(Hidden(definition.Word), definition.Category, Riddle.Mask(definition.Text, definition.Word));
        EndPicking();
    }

    public override void OnFailure()
    {
        EndPicking();
        View.Show("ERROR", "", $"{FailureMessage} Coins have not been subtracted.");
    }

    public override void Close()
    {
        base.Close();
        EndPicking();
    }

    static string Hidden(string word) => new('?', word.Length);

    static void EndPicking() => RevealDefinitionUiController.Instance?.DisableSelectionBlocker();
}
