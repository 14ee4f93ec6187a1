using System.Collections;

namespace Glyphora.Client;

/// <summary>Explains the first challenging level, with a tip on the title of the game scene.</summary>
public sealed class DifficultySettingUIController_Game : MonoSingleton<DifficultySettingUIController_Game>
{
    /// <summary>The time that popups need to open by themselves when a level begins.</summary>
    const float Delay = 0.8f;

    /// <summary>Shows the tip as soon as nothing lies over the level.</summary>
    /// <param name="seen">Called when the player has the tip before them.</param>
    public void ShowTooltip(Action seen)
    {
        Run(Show());

        IEnumerator Show()
        {
            yield return Wait.Seconds(Delay);
            yield return Wait.Until(() => Sight.IsQuiet);
            if (UGUIDynamicPlacementManager.Instance?.PlaceGameObject<DynamicToolTip>() is not { } tip)
                yield break;

            tip.ShowToolTip(Object,
                Localization.Localize("difficulty_tooltip", "A challenging level: rarer words, more #currency_l!"),
                topToolTip: false);
            seen();
        }
    }
}
