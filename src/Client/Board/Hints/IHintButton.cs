namespace Glyphora.Client;

/// <summary>A hint button that can draw attention to itself.</summary>
public interface IHintButton
{
    decimal HintCost { get; }

    /// <summary>The button speaks already.</summary>
    bool IsBusy => false;

    void AnimatePulse();
    void StopPulse();
}
