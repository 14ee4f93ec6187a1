/*
 * Builds a column of text lines at the top and shows or hides it by a stored choice. The setter of
 * IsShown writes the choice and posts a notification; OnCreate subscribes to that, so a live
 * banner follows without the setter knowing it. A FrameSkipper keeps calling UpdateStaticLine for
 * the permanent line, while passing messages each get a line of their own.
 */
using System.Collections;

namespace Glyphora.Debug;

/// <summary>
/// Lines at the upper edge that a tester can switch on: one that stays, and below it others for a moment.
/// </summary>
public sealed class DebugBanner : Component
{
    const string Stored = "isDebugBannerShown", StoredByNimbrel = "debugbanner", Toggled = "ToggleDebugBanner";
    const double DynamicLogTime = 3;

    SceneObject lines = null!;
    Label staticLine = null!;

    /// <summary>Whether the lines are shown. The choice is stored.</summary>
    public static bool IsShown
    {
        // The getter and setter must branch on the same game, or a choice would be written to one
        // store and read from the other.
        get => IsNimbrel ? CPlayerPrefs.GetBool(StoredByNimbrel) : Stage.Settings.GetInt(Stored) == 1;
        set
        {
            if (IsNimbrel)
                CPlayerPrefs.SetBool(StoredByNimbrel, value);
            else
                Stage.Settings.SetInt(Stored, value ? 1 : 0);
            Bus.Post(null, Toggled);
        }
    }

    static bool IsNimbrel => App.Game == GameNames.Nimbrel;

    protected override void OnCreate()
    {
        lines = new("Banner", Object) { AnchorMin = new(0, 1), AnchorMax = new(1, 1), Pivot = new(0.5f, 1) };
        lines.Add(new Group { ReceivesTouches = false });
        lines.Add(new ColumnLayout());
        lines.Add(new Fit { Width = false });
        staticLine = AddLine();
        Object.GetOrAdd<FrameSkipper>().Logic = UpdateStaticLine;
        Bus.Hear(Toggled, ToggleDebugBanner);
        Bus.Hear(nameof(UpdateDynamicLog), UpdateDynamicLog); // Nothing posts it today.
        // Takes over the stored choice at the start, since the notification comes only when
        // somebody sets IsShown.
        ToggleDebugBanner();
    }

    void ToggleDebugBanner() => lines.IsOn = IsShown;

    void UpdateDynamicLog(Notification notification) => Run(ShowForAMoment($"{notification.Data?["e"]}"));

    IEnumerator ShowForAMoment(string text)
    {
        // Each message owns its line and its wait, so two that come one second apart stand
        // together for two seconds.
        var line = AddLine();
        line.Text = text;
        yield return Wait.RealSeconds(DynamicLogTime);
        line.Object.Destroy();
    }

    /// <summary>
    /// Without a network purchaser the line is emptied, not removed.
    /// </summary>
    void UpdateStaticLine() => staticLine.Text = App.Player.IsNetworkPurchaser ? "NetworkPurchaser" : "";

    Label AddLine()
    {
        var line = new SceneObject("Line", lines);
        line.Add(new Fit { Most = new(Screen.CanvasWidth, float.PositiveInfinity) });
        return line.Add(new Label("", new TextStyle(30, Theme.Skin.Chalk)) { HasTags = false });
    }
}
