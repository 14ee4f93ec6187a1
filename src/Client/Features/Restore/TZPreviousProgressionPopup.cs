/*
 * Describes a found progression on a postcard and passes the player's choice on as an event. The
 * owner calls Build first, since it creates the postcard and the labels, and then LoadProgression
 * for each progression to show. The buttons only raise OnClickButton with a Result; the panel
 * itself neither closes nor restores anything, so a subscriber has to act on the choice.
 */
using System.Globalization;
using Glyphora.Client.Painters;

namespace Glyphora.Client.Features.Restore;

/// <summary>The panel that offers the progress that was found, on a postcard.</summary>
public sealed class TZPreviousProgressionPopup
{
    SceneObject postcard = null!;
    Label progressionText = null!, warning = null!;

    public enum Result { OkButton, NoButton, CancelButton }

    public event Action<Result>? OnClickButton;

    public SceneObject Object { get; private set; } = null!;

    public void Build(Flow panel)
    {
        Object = panel.Place;
        panel
            .Heading(out _, "progress_found", "We found your progress!")
            .Own("Post", new(740, 450), AddPostcard)
            .Note(out warning)
            .Primary(out _, "progress_restore_upper", "RESTORE", () => OnClickButton?.Invoke(Result.OkButton))
            .Row(row => row
                .Push(out _, Tone.Quiet, "progress_keep_upper", "KEEP THIS ONE",
                    () => OnClickButton?.Invoke(Result.NoButton), width: 380, textSize: 42)
                .Push(out _, Tone.Quiet, "progress_cancel_upper", "CANCEL",
                    () => OnClickButton?.Invoke(Result.CancelButton), textSize: 42));
    }

    public void LoadProgression(Progression found)
    {
        // The arguments fill the placeholders by number: date, level, coins, golden currency. A
        // replacement text may reorder them but must keep those numbers. The invariant culture
        // keeps the slashes and digits of the date the same whatever the system's language.
        progressionText.Text = string.Format(
            Texts.Say("previous_progression", "Last Played: {0}\nLevel: {1}\nCoins: {2}\nVududo Vireru: {3}"),
            found.LastPlayed.ToString("MM/dd/yyyy", CultureInfo.InvariantCulture), found.Level,
            found.Coins.Whole(), found.GoldenCurrency.Whole());
        warning.Text = string.Format(
            Texts.Say("progress_replaces", "It will take the place of this game, which is at level {0}."),
            App.Player.Level);
        // Ends tweens left from an earlier load, so that they don't compete with the new growth
        // and turn of the same card.
        postcard.StopTweens(finish: true);
        postcard.Grow(1, 0.4f, Ease.OutBack, from: 0.7f);
        postcard.Turn(2.5f, 0.4f, Ease.OutBack, from: -10);
    }

    void AddPostcard(SceneObject place)
    {
        postcard = new("Postcard", place) { Size = new(730, 410) };
        postcard.Add(new Painting(Post.Postcard, margin: 40, state: "postcard"));
        progressionText = new SceneObject("Progression", postcard) { X = -76, Size = new(480, 320) }
            .Add(new Label("", Theme.Skin.Body with { Size = 38, Anchor = Side.Left }) { Wraps = false });
    }
}
