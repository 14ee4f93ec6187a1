namespace Glyphora.Client;

/// <summary>Starts the billing. There is none yet.</summary>
sealed class PurchasesComponent : AppComponent
{
    public override bool RunInMainThread => true;
}
