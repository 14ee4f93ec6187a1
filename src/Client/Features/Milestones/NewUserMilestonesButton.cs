/*
 * Paints a progress arc and a row of stars over the hedgehog button, and answers its taps.
 * AddToLevel and AddToLobby create the button, and Dress lays this painting over it as a child.
 * Refresh copies the manager's progress into the tuple that Paint reads and that serves as the
 * painting's State. The level refreshes it once on adding, while the lobby hands Refresh to
 * ShowWhile.
 */
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.Milestones;

/// <summary>
/// Draws the progress of the current milestone around the hedgehog's button, and the five stars below it.
/// </summary>
public sealed class NewUserMilestonesButton : Painting
{
    const string Picture = "hedgehog";
    const float RingWidth = 0.085f, StarSize = 0.105f;

    (float Fill, int Stars) shown;

    NewUserMilestonesButton() => Margin = 24;

    protected override object State => shown;

    static NewUserMilestonesManager? Milestones => NewUserMilestonesManager.Instance;

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    static bool IsShown => Milestones?.ShowMilestoneButton == true;

    public static void AddToLevel(SceneObject place)
    {
        place.Add(new RoundButton { Picture = Picture }).Clicked += () => OnClick(place);
        Milestones?.CheckNewUserMilestone(); // when the game started, the unlock level may have been unknown
        Dress(place).Refresh();
        // Read after the check above, because that check can begin the chain and so make the
        // button visible.
        place.IsOn = IsShown;
    }

    public static void AddToLobby(LobbySpot spot)
    {
        spot.Button(Picture, () => OnClick(spot.Object));
        spot.ShowWhile(() => IsShown, Dress(spot.Object).Refresh);
    }

    protected override void Paint(SKCanvas canvas, Look look, SKRect box)
    {
        var width = box.Width * RingWidth;
        var leaf = look.Skin.Primary;
        if (shown.Fill > 0)
        {
            // The arc starts at 165 degrees and runs clockwise over the top, 210 degrees when full
            // and 105 at half. The gap at the bottom is left for the stars.
            using var ring = Shapes.Build(path => path.AddArc(box.Shrunk(width * 0.6f), 165, 210 * shown.Fill));
            canvas.Stroke(ring, leaf.Lip, width + 3);
            canvas.Stroke(ring, leaf.Light, width);
        }

        for (var i = 0; i < NewUserMilestonesManager.Stars; i++)
        {
            // The middle star sits at a quarter turn, the others 0.5 radians apart: star 0 at π/2
            // + 1, star 4 at π/2 - 1.
            var centre = Geometry.OnCircle(box.Centre, box.Width * 0.5f, MathF.PI / 2 + (2 - i) * 0.5f);
            canvas.Scaled(centre, box.Width * StarSize / StarBar.StarRadius,
                () => StarBar.Star(canvas, look, centre, lit: i < shown.Stars));
        }
    }

    static NewUserMilestonesButton Dress(SceneObject medal) =>
        new SceneObject("Stars", medal).Fill().Add(new NewUserMilestonesButton());

    static void OnClick(SceneObject medal)
    {
        if (!SceneDictator.IsInGameScene)
            ShowLobbyTooltip(medal);
        else if (TZWindowManager.Instance?.IsWindowInQueue<LevelCompletePopup>() == null)
            NewUserMilestonesManager.ShowNewUserMilestonesPopup(NewUserMilestonesUiState.Goal_Start);
        else
            Meta.ShowUGUIFlyOut<NewUserMilestonesPopup>()?.Setup(NewUserMilestonesUiState.Goal_Start);
    }

    /// <summary>Shows the current milestone in a tip, until the next tap.</summary>
    static void ShowLobbyTooltip(SceneObject medal)
    {
        if (Milestones is not { } milestones ||
            UGUIDynamicPlacementManager.Instance?.PlaceGameObject<DynamicToolTip>() is not { } tip)
            return;

        var text = $"{milestones.CurrentGoal.Description}\n{milestones.ProgressText}";
        tip.ShowToolTip(medal, text, topToolTip: false, displayDuration: 0);
        var mask = Meta.ShowUGUIMonolith<UGUIClickableMask>();
        mask?.OnClickAction = mask.Close;
        // The tap closes the mask, and the closing mask takes the tip with it. Alive covers a tip
        // that has gone before.
        mask?.Get<VLMWindow>()?.ActionOnClose += () => tip.Alive()?.Dismiss();
    }

    void Refresh()
    {
        // Progress can pass the target, as golden currency counts all that the player owns: 620 of
        // 500 is 1.24, cut to 1 so that the arc ends at its full length.
        if (Milestones is { } milestones)
            Change(ref shown, (Math.Min(milestones.ProgressPercent, 1), milestones.CompletedGoals));
    }
}
