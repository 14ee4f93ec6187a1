namespace Glyphora.Client.Features.LiveEvents;

/// <summary>
/// The button to the events of the second feed. It is called after the only one that is there so far, the jigsaw. For a
/// moment, it can show an event's progress.
/// </summary>
public sealed class GenericEventButton : Component
{
    const string GenericSprite = "jigsaw";
    const float Beat = 0.08f;

    readonly LobbyButton button;
    bool hasEventLook;

    /// <param name="button">The visible button. It is switched off while there is no event.</param>
    GenericEventButton(LobbyButton button) => this.button = button;

    /// <summary>The visible button, at which lessons point and to which prizes fly.</summary>
    public SceneObject Face => button.Object;

    /// <summary>Whether the button takes taps. It keeps its colours if it doesn't.</summary>
    public bool Interactable
    {
        get => Face.GetOrAdd<Group>().ReceivesTouches;
        set => Face.GetOrAdd<Group>().ReceivesTouches = value;
    }

    static GenericEventsManager? Manager => GenericEventsManager.Instance;

    public static void Build(LobbySpot spot)
    {
        Keep(spot.Button(GenericSprite, OnClick));
        spot.Name("jigsaw_upper", "JIGSAW");
    }

    public static void Build(SceneObject place)
    {
        var medal = place.Add(new Medal { Picture = GenericSprite });
        medal.Clicked += OnClick;
        Keep(medal);
    }

    public void Refresh()
    {
        Face.IsOn = Manager?.CanShowGameplayButton == true;
        if (Face.IsOn)
            button.Badge = !hasEventLook && Manager!.EventNotif ? $"{Manager.EventCount}" : "";
    }

    public void SetToEventBtnUI(string picture, string name, string progress)
    {
        TZAudioController.Play("JigsawCollectPiece");
        hasEventLook = true;
        Become(picture, name, progress);
    }

    public void SetBackBtnUI()
    {
        hasEventLook = false;
        Become(GenericSprite, "", "");
    }

    protected override void OnStart() => Manager?.EventButton = this;

    /// <summary>
    /// Adds this component beside the button, so that it goes on running while the button is switched off.
    /// </summary>
    static void Keep(LobbyButton button)
    {
        var place = new SceneObject("Generic events", button.Object.Parent);
        var keeper = place.Add(new GenericEventButton(button));
        place.Add(new FrameSkipper { Logic = keeper.Refresh });
        keeper.Refresh();
    }

    static void OnClick()
    {
        Manager?.OnGenericEventButtonClicked();
        TZWindowManager.Instance?.ShowUGUIMonolith<GenericEventsPopup>(showNext: true);
    }

    void Become(string picture, string name, string progress)
    {
        button.Text = name;
        button.Note = progress;
        Refresh();
        Object.Sequence()
            .Append(Face.Grow(0.5f, Beat))
            .Call(() => button.Picture = picture)
            .Append(Face.Grow(1, Beat));
    }
}
