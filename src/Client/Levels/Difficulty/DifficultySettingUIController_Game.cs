namespace Glyphora.Client;

/// <summary>Explains the first challenging level, with a tip on the title of the game scene.</summary>
public sealed class DifficultySettingUIController_Game : MonoSingleton<DifficultySettingUIController_Game>
{
    public void ShowTooltip() =>
        UGUIDynamicPlacementManager.Instance?.PlaceGameObject<DynamicToolTip>()?.ShowToolTip(Object,
            Localization.Localize("difficulty_tooltip", "A challenging level: rarer words, more #currency_l!"),
            topToolTip: false);
}
