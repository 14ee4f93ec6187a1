namespace Glyphora.Client;

// What the product makes of its levels.
public partial class MetaGameBehavior
{
    /// <summary>The last level on which the first-level tutorial may show.</summary>
    public virtual int FTUXLevel => 1;

    public virtual bool SupportExtraRequiredWords => true;
    public virtual bool SupportsDifficultySetting => true;
}
