namespace Glyphora.Client;

/// <summary>
/// A reason to give free hints. The <see cref="HintFeatureManager"/> asks all handlers on its own object.
/// </summary>
public abstract class HintFeatureHandler : Component
{
    public virtual bool FreeHintEligable => false;
    public virtual bool HasFreeHintsRemaining => false;

    /// <summary>What the testers' pages say about this handler.</summary>
    public virtual string DebugInfo => "";

    /// <summary>Called when the level begins, if this handler can give free hints in it.</summary>
    public virtual void Init()
    {
    }

    public virtual void DoButtonStartBehavior(TZHintButton button)
    {
    }

    public virtual void OnLevelStarted()
    {
    }

    public virtual void OnLevelComplete()
    {
    }

    /// <summary>Called when the player has taken the free hint that this handler offered.</summary>
    public virtual void OnMyFreeHintUsed()
    {
    }

    public virtual void OnHintUsed(bool wasFree)
    {
    }
}
