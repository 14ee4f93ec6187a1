using Glyphora.Client.Features.Store;

namespace Glyphora.Client.Features.Nimbrel;

// What the player can buy in a level, and after losing it. Players without enough coins are led to the store.
public sealed partial class NBRGameplayController
{
    static NBREcon Econ => NBRDataController.Econ;

    static PlayerProperties Counters => App.Player.Properties;

    /// <summary>Marks a pair. A pair that is marked already is shown again at no cost.</summary>
    public void OnClickHint()
    {
        if (!CanAct)
            return;

        if (!board.IsHintShown)
        {
            if (!Buy(Econ.HintCost, "hint_used", TrackerPurchasePoints.Game_Hint_OOC))
                return;

            CurrentLevel.HintsUsed++;
            Counters.LifetimeHints++;
            TrackerManager.Instance.Track("hint_used");
        }

        board.ShowHint(isFtux: false);
    }

    public void OnClickShuffle()
    {
        if (!CanAct || !Buy(Econ.ShuffleCost, "Shuffle Powerup", TrackerPurchasePoints.Shuffle_OOC))
            return;

        Counters.LifetimeMegaHints++;
        board.ShufflePowerUp();
    }

    /// <returns>Whether it was bought.</returns>
    public bool OnClickDefuseBombsPowerup()
    {
        if (!CanAct ||
            !Buy(Econ.PowerUpDefuseBombCost, "Defuse Bomb Powerup", TrackerPurchasePoints.NBR_defuse_bomb_OOC))
            return false;

        NBRDataController.LifetimeDefuseBombPowerup++;
        CurrentLevel.DefuseBombUsed++;
        board.NoBombs();
        return true;
    }

    /// <returns>Whether it was bought.</returns>
    public bool OnClickStopTimerPowerup()
    {
        if (!CanAct || !Buy(Econ.PowerUpStopTimerCost, "Stop Time Powerup", TrackerPurchasePoints.NBR_stop_time_OOC))
            return false;

        NBRDataController.LifetimeStopTimerPowerup++;
        CurrentLevel.NoTimer = true;
        ui.HideTimer();
        return true;
    }

    /// <summary>Continues a level after an explosion, without any more bombs.</summary>
    public void NoBombsSave()
    {
        if (!BuySecondChance(Econ.BombSaveCost, "Bomb Saver"))
            return;

        board.NoBombs();
        ui.PowerupsUI.DisableDefuseBombButton();
        TrackLevelStart(continuation: "Bomb");
    }

    /// <summary>Continues a level whose time was over. It gets half of its first time in addition.</summary>
    public void ExtraTimeSave()
    {
        if (!BuySecondChance(Econ.ExtraTimeCost, "Extra Time"))
            return;

        AddExtraTime(CurrentLevel.LevelDefinition.ExtraTime);
        TrackLevelStart(continuation: "Time");
    }

    public void AddExtraTime(int seconds)
    {
        if (CurrentState != State.Playing)
            return;

        CurrentLevel.TimeRemaining += seconds;
        CurrentLevel.TotalTime += seconds;
        ui.AddExtraTime(CurrentLevel.TimeRemaining, seconds);
    }

    public void EarnPoints(int points) => CurrentLevel.Points += points;

    static bool Buy(int price, string source, TrackerPurchasePoints point)
    {
        var isPaid = CurrencyController.DebitBalance(price, source, animated: false);
        if (!isPaid)
            TZStoreProxy.Open(point, outOfCredits: true);
        return isPaid;
    }

    /// <summary>Pays for the level to go on. The popup with this offer returns after a visit to the store.</summary>
    bool BuySecondChance(int price, string source)
    {
        if (!IsLost)
            return false;

        if (CurrencyController.DebitBalance(price, source, animated: false))
        {
            CurrentState = State.Playing;
            return true;
        }

        TZStoreProxy.Open(TrackerPurchasePoints.Extra_Life_OOC, outOfCredits: true,
            onClose: () => Meta.ShowUGUIMonolith<NBRLevelFailPopup>());
        return false;
    }
}
