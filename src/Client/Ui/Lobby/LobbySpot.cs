using System.Numerics;

namespace Glyphora.Client;

/// <summary>
/// The spot of one entry. The lobby moves the spot; the <see cref="Object"/> in it belongs to the feature. While that
/// is switched off or hidden, it leaves no gap.
/// </summary>
public sealed class LobbySpot
{
    const float GlideSeconds = 0.25f;
    const double AskingInterval = 0.25;

    readonly SceneObject slot;
    readonly Group group;
    readonly Courtesy courtesy;
    readonly LevelCompletePopup? afterLevel;
    Func<bool>? isShown;
    Action? refresh;
    double nextAsking;
    (Vector2 Position, float Scale)? goal;
    Tween? gliding;

    internal LobbySpot(LobbyPlace place, LobbyEntry entry, SceneObject room, LevelCompletePopup? afterLevel)
    {
        Place = place;
        Entry = entry;
        this.afterLevel = afterLevel;
        slot = new($"Place of {entry}", room) { Size = place.SizeOf(entry) };
        group = slot.Add(new Group());
        var front = new SceneObject("Front", slot) { Size = slot.Size };
        courtesy = new(front);
        Object = new($"{entry}", front) { Size = slot.Size };
    }

    /// <summary>The object for the entry. It already has its size and position.</summary>
    public SceneObject Object { get; }

    /// <summary>Whether the spot is in the window after a level, not in the lobby.</summary>
    public bool IsLevelComplete => afterLevel != null;

    internal LobbyPlace Place { get; }

    internal LobbyEntry Entry { get; }

    internal float Width => slot.Width;

    internal bool IsFilled => Object is { IsOn: true, IsDestroyed: false } && Object.Get<Group>() is not { Alpha: 0 };

    /// <summary>Adds a button whose form depends on the place: a card, a shelf item or a medal.</summary>
    /// <param name="key">The key of the button's name. Medals don't show it.</param>
    public LobbyButton Button(string picture, Action click, string key = "", string text = "")
    {
        LobbyButton button = Place.Arrangement switch
        {
            Arrangement.Cards => new LobbyCard(),
            Arrangement.Shelf => new ShelfItem(),
            _ => new Medal(),
        };
        button.Picture = picture;
        button.Text = Texts.Say(key, text);
        if (Place.AccessPointOf(Entry) is { } point)
            button.Clicked += () => AmplitudePluginHelper.LastFeatureAccessPoint = point;
        button.Clicked += click;
        return Object.Add(button);
    }

    /// <summary>Names a medal. The name is shown while the mouse rests on it.</summary>
    public void Name(string key, string text)
    {
        if (Place.Arrangement is not (Arrangement.Cards or Arrangement.Shelf))
            Object.Add(new MedalName(Texts.Say(key, text)) { Rise = Place.NameRise });
    }

    /// <summary>Shows the entry while a condition is true, which is checked a few times a second.</summary>
    /// <param name="refresh">Updates the badge and the tag just as often while the entry is shown.</param>
    public void ShowWhile(Func<bool> isShown, Action? refresh = null)
    {
        this.isShown = isShown;
        this.refresh = refresh;
    }

    /// <summary>
    /// Hides the button before one level, and locks it before another. A tap on the locked button says when it opens.
    /// </summary>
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
        group.Alpha = stands ? 1 : 0;
        group.ReceivesTouches = stands;
        if (!stands)
            goal = null;
        return stands;
    }

    /// <summary>Fades the entry while something that appears for a moment lies there.</summary>
    internal void MakeWay() => courtesy.MakeWay(Momentary.Covers(Object, isInWindow: IsLevelComplete));

    /// <summary>Moves the entry along its row. One that has just appeared is in its place at once.</summary>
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
