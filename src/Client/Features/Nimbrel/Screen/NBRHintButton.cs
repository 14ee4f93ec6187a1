/*
 * Ties a tool's button to its price, its pulse and what a tap does. OnStart writes the price and
 * subscribes to the tap, which stops the pulse and passes to the gameplay controller. The pulse
 * field holds the running loop and is null otherwise, so it also serves as the state behind
 * IsPulsing. Disabling the button ends the pulse too.
 */
namespace Glyphora.Client.Features.Nimbrel;

/// <summary>The button of a tool, with its price.</summary>
public sealed class NBRHintButton(RoundButton button, NBRHintButton.HintType hintType) : Component
{
    public enum HintType { Hint, DefuseBombs, StopTimer }

    const float Swollen = 1.1f, Seconds = 0.5f;

    Sequence? pulse;

    public RoundButton Button => button;

    /// <summary>Whether the button pulses, because its tool would help now.</summary>
    public bool IsPulsing => pulse != null;

    public int HintCost => hintType switch
    {
        HintType.DefuseBombs => NBRDataController.Econ.PowerUpDefuseBombCost,
        HintType.StopTimer => NBRDataController.Econ.PowerUpStopTimerCost,
        _ => NBRDataController.Econ.HintCost,
    };

    /// <summary>Whether the tool can be used in this level.</summary>
    public bool IsInteractable
    {
        get => button.IsInteractable;
        set
        {
            button.IsInteractable = value;
            if (!value)
                StopPulsing();
        }
    }

    public void Pulsing()
    {
        // Callers may repeat this on every clock update, and a loop that already runs isn't
        // started over.
        if (!IsInteractable || IsPulsing)
            return;

        pulse = Object.Sequence()
            .Append(Object.Grow(Swollen, Seconds, Ease.InQuad))
            .Wait(Seconds)
            .Append(Object.Grow(1, Seconds, Ease.OutQuad))
            .Loop();
    }

    public void StopPulsing()
    {
        if (pulse == null)
            return;

        pulse.Stop();
        pulse = null;
        // A loop stopped midway leaves a scale between 1 and 1.1.
        Object.Scale = new(1);
    }

    protected override void OnStart()
    {
        button.Price = $"{HintCost}";
        button.Clicked += OnClickButton;
    }

    void OnClickButton()
    {
        StopPulsing();
        if (NBRGameplayController.Instance is not { } level)
            return;

        // The hint stays usable after a tap, while the other two are disabled once their call
        // returns true.
        if (hintType == HintType.Hint)
            level.OnClickHint();
        else if (hintType == HintType.DefuseBombs ? level.OnClickDefuseBombsPowerup() : level.OnClickStopTimerPowerup())
            IsInteractable = false;
    }
}
