namespace Glyphora.Client;

/// <summary>Gives hints away, under its own conditions. It is beside the <see cref="HintFeatureManager"/>.</summary>
public abstract class HintFeatureHandler : Component
{
    public virtual bool FreeHintEligable => false;
    public virtual bool HasFreeHintsRemaining => false;

    /// <summary>What testers want to know of it.</summary>
    public virtual string DebugInfo => "";

    /// <summary>It has something to give in this level.</summary>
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

    /// <summary>The player took the free hint that this one offered.</summary>
    public virtual void OnMyFreeHintUsed()
    {
    }

    public virtual void OnHintUsed(bool wasFree)
    {
    }
}
