namespace Glyphora.Client.Features.Ads;

/// <summary>Brings the rules for ads into being while the game starts.</summary>
sealed class AdsComponent : AppComponent
{
    public override bool RunInMainThread => true;

    public override void InitializeOnMainThread() => _ = AdsManager.Instance;
}
