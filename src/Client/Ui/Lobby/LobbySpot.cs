using System.Numerics;

namespace Glyphora.Client;

/// <summary>
/// Where one entry stands. The lobby moves the spot; the <see cref="Object"/> in it is its feature's. While that is
/// switched off or hidden, it leaves no gap.
/// </summary>
public sealed class LobbySpot
{
    const float GlideSeconds = 0.25f;
    const double AskingInterval = 0.25;

    readonly SceneObject slot;
    readonly Group group;
    readonly LevelCompletePopup? afterLevel;
    Func<bool>? isShown;
    Action? refresh;
    double nextAsking;
    (Vector2 Position, float Scale)? goal;
    Tween? gliding;

    internal LobbySpot(LobbyPlace place, LobbyEntry entry, SceneObject room, LevelCompletePopup? afterLevel)
    {
        (Place, Entry, this.afterLevel) = (place, entry, afterLevel);
        slot = new($"Place of {entry}", room) { Size = place.SizeOf(entry) };
        group = slot.Add(new Group());
        Object = new($"{entry}", slot) { Size = slot.Size };
    }

    /// <summary>It has its size and its position already.</summary>
    public SceneObject Object { get; }

    /// <summary>It stands on the window after a level, and not in the lobby.</summary>
    public bool IsLevelComplete => afterLevel != null;

    /// <summary>Null for what is no button.</summary>
    internal LobbyButton? Face { get; private set; }

    internal LobbyPlace Place { get; }

    internal LobbyEntry Entry { get; }

    internal float Width => slot.Width;

    internal bool IsStanding { get; private set; }

    internal bool IsFilled => Object is { IsOn: true, IsDestroyed: false } && Object.Get<Group>() is not { Alpha: 0 };

    /// <summary>Makes it a button, in the shape of its place: a card, a shelf item or a medal.</summary>
    /// <param name="key">With the text, its name. Medals show none.</param>
    public LobbyButton Button(string picture, Action click, string key = "", string text = "")
    {
        LobbyButton button = Place.Arrangement switch
        {
            Arrangement.Cards => new LobbyCard(),
            Arrangement.Shelf => new ShelfItem(),
            _ => new Medal(),
        };
        (button.Picture, button.Text) = (picture, Texts.Say(key, text));
        if (Place.AccessPointOf(Entry) is { } point)
            button.Clicked += () => AmplitudePluginHelper.LastFeatureAccessPoint = point;
        button.Clicked += click;
        return Face = Object.Add(button);
    }

    /// <summary>What a medal is called. It says so while the mouse rests on it.</summary>
    public void Name(string key, string text)
    {
        if (Place.Arrangement is not (Arrangement.Cards or Arrangement.Shelf))
            Object.Add(new MedalName(Texts.Say(key, text)));
    }

    /// <summary>It is there while this holds, which is asked a few times a second.</summary>
    /// <param name="refresh">Brings its badge and its tag up to date, as often, while it is there.</param>
    public void ShowWhile(Func<bool> isShown, Action? refresh = null) =>
        (this.isShown, this.refresh) = (isShown, refresh);

    /// <summary>Hides its button before one level, and locks it before another: a tap says until when.</summary>
    public void Unlock(int shownFrom, int level)
    {
        var button = Object.Get<LobbyButton>()!;
        Object.Add(new TZUnlockableUIElementByLevel
        {
            ButtonToLock = button, LockImage = button.Padlock, UnhideLevel = shownFrom, LevelToUnlock = level,
        });
    }

    /// <summary>Opens a popup. The window after a level makes room for it, and comes back afterwards.</summary>
    public W? Open<W>() where W : Popup, new() => afterLevel != null
        ? afterLevel.OpenStackingMonolith<W>()
        : App.GetBehavior().MetaGameBehavior.ShowUGUIMonolith<W>();

    internal void Fill(Action<LobbySpot> build) => Guard(() => build(this));

    internal void Ask()
    {
        if (isShown == null || Object.IsDestroyed || Stage.Current.Clock.RealNow < nextAsking)
            return;

        nextAsking = Stage.Current.Clock.RealNow + AskingInterval;
        Guard(Refresh);
    }

    internal bool Show(bool stands)
    {
        (group.Alpha, group.ReceivesTouches) = (stands ? 1 : 0, stands);
        IsStanding = stands;
        if (!stands)
            goal = null;
        return stands;
    }

    /// <summary>What was there glides along its row; what comes is in its place at once.</summary>
    internal void StandAt(Vector2 position, float scale)
    {
        if (goal == (position, scale))
            return;

        gliding?.Stop();
        slot.Scale = new(scale);
        if (goal == null)
            slot.Position = position;
        else
            gliding = slot.Move(position, GlideSeconds, Ease.OutCubic).InRealTime();
        goal = (position, scale);
    }

    void Refresh()
    {
        Object.IsOn = isShown!();
        if (Object.IsOn)
            refresh?.Invoke();
    }

    void Guard(Action action)
    {
        try
        {
            action();
        }
        catch (Exception exception)
        {
            Log.Error($"{Entry} could not be shown in the lobby", exception);
            Object.Destroy();
        }
    }
}
