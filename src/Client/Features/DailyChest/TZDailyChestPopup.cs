/*
 * Builds a card with a figure for each chest in the game's economy and a text about the rules. The
 * text is completed last, because its label exists only after the card is built.
 */
using System.Numerics;

namespace Glyphora.Client.Features.DailyChest;

/// <summary>Explains the daily chests.</summary>
public sealed class TZDailyChestPopup : Popup
{
    Label bodyText = null!;

    public override void Build(Ui ui)
    {
        ui.Card(card => card
            .Title(out _, "daily_chests_upper", "DAILY CHESTS")
            .Close(out _, Close)
            .Row(row =>
            {
                foreach (var chest in App.GetGameEcon().DCRChestEcon)
                {
                    row.Own(chest.Type, new Vector2(230, 220),
                        place => ChestFigure.Add(place, chest.ChestId, 210).Object.Y = -90);
                }
            })
            .Text(out bodyText, "reward_chest_info_body",
                "Opening a chest unlocks the next chest. The rewards get bigger each time! " +
                "Every {0} hours, progress resets back to the beginning.")
            .Primary(out _, "got_it_upper", "GOT IT", Close));
        var text = App.Game == GameNames.Ushermoor ? bodyText.Text.Replace("chest", "chalice") : bodyText.Text;
        // The text keeps its {0} until here, where the manager's period fills it in, so 24 hours
        // give "Every 24 hours".
        bodyText.Text = string.Format(text, TZDailyChestRewardManager.Instance.ChestTimerHour);
    }
}
