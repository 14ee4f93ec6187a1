namespace Glyphora.Client;

/// <summary>Stands on the title of the game scene and explains the first challenging level there.</summary>
public sealed class DifficultySettingUIController_Game : MonoSingleton<DifficultySettingUIController_Game>
{
    public void ShowTooltip() =>
        UGUIDynamicPlacementManager.Instance?.PlaceGameObject<DynamicToolTip>()?.ShowToolTip(Object,
            Localization.Localize("difficulty_tooltip", "A challenging level: rarer words, more #currency_l!"),
            topToolTip: false);
}
